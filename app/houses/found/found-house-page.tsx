/*
 * Lets a player found a House and takes them to its page. One form state is shared by two panels,
 * which hand back partial changes that are merged here. On submit the form is checked, then the
 * House is created, then the picked pictures are uploaded one by one, because an upload needs the
 * id of the new House. A refused picture only raises a toast, while a refused founding leaves the
 * form open to be sent again.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { houseRoute } from '#shared/links/place-routes';
import { useTask } from '../../core/async/use-task';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { Form } from '../../core/kit/fields/form';
import { FormMessage } from '../../core/kit/notices/form-message';
import { Spinner } from '../../core/kit/notices/spinner';
import { useToastStore } from '../../core/toasts/toast-store';
import { socialHref } from '../../social/social-routes';
import { BackToHouses } from '../display/back-to-houses';
import { createHouse, uploadHouseImage } from '../house-requests';
import { AccessPanel } from './access-panel';
import {
  buildCreateHousePayload,
  checkFoundForm,
  type FoundErrors,
  type FoundForm,
  NEW_HOUSE,
} from './found-form';
import { type HousePictures, IdentityPanel } from './identity-panel';
import './found-house.css';

const NO_PICTURES: HousePictures = { image: null, banner: null };

/**
 * Uses getState because it is called from a running task, where a hook can't be used.
 */
const tellOfPicture = (kind: keyof HousePictures) =>
  useToastStore.getState().push({
    title: `Your House has no ${kind === 'image' ? 'profile image' : 'banner'} yet`,
    body: 'It could not be saved. Add it again under Manage.',
    tone: 'error',
  });

/** The page to found a House. */
export function FoundHousePage() {
  const navigate = useNavigate();
  const [form, setForm] = useState(NEW_HOUSE);
  const [pictures, setPictures] = useState(NO_PICTURES);
  const [errors, setErrors] = useState<FoundErrors>({});
  const { isBusy, error, run, isHere } = useTask('Could not found the House.');
  /** Never reset: the House must not be created a second time. */
  const [isFounded, setFounded] = useState(false);

  // Merges into the latest state, not the one of this render, so that two changes in a row don't
  // undo each other.
  const change = (changes: Partial<FoundForm>) => setForm((now) => ({ ...now, ...changes }));

  function found() {
    const missing = checkFoundForm(form);
    // Set even when nothing is missing, so that the messages of an earlier attempt disappear.
    setErrors(missing);
    if (Object.keys(missing).length > 0) return;
    void run(async () => {
      const { id } = await createHouse(buildCreateHousePayload(form));
      // Comes after the request, so a refused founding leaves the button usable, and before the
      // uploads, so the form stays locked even when the task ends.
      setFounded(true);
      for (const kind of ['image', 'banner'] as const) {
        // With a profile image and no banner, the loop uploads once. If the image is refused, a
        // banner is still tried after it.
        const file = pictures[kind];
        // The House exists even if a picture is refused. It can be added later in the console.
        if (file && id) await uploadHouseImage(id, kind, file).catch(() => tellOfPicture(kind));
      }
      // Replace the page in the history, so that going back doesn't open the form again.
      if (isHere.current) navigate(id ? houseRoute(id) : socialHref({ tab: 'houses' }), { replace: true });
    });
  }

  return (
    <Form
      className="qlmr-page"
      data-pillar="community"
      isBusy={isBusy || isFounded}
      errors={errors}
      onSubmit={found}
    >
      <BackToHouses />
      <PageBanner
        pillar="community"
        eyebrow="Community"
        title="Found a House"
        subtitle="Pick your games, set the tone and start recruiting your crew."
      />
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
      <div className="qlmr-found">
        <IdentityPanel
          {...{ form, errors, change, pictures }}
          onPick={(picked) => setPictures({ ...pictures, ...picked })}
        />
        <AccessPanel {...{ form, errors, change }} />
      </div>
      <div className="qlmr-actions">
        <button
          type="submit"
          className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
          disabled={isBusy || isFounded}
        >
          {isBusy || isFounded ? (
            <>
              <Spinner /> Creating...
            </>
          ) : (
            'Found this House'
          )}
        </button>
      </div>
    </Form>
  );
}
