/*
 * Runs the birthday prompt from opening to destruction. Factory.Create copies the prefab and opens
 * it, and the confirm button follows the validity of the picked date while the modal is active. A
 * tap builds a request, has AgeGateProfileInterface add the date, and sends it through
 * ProfileInterface.
 */
using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.Game.Profile;

/// <summary>Asks for the player's birthday and closes once the server's response arrives. It is created for a single use.</summary>
public sealed class AgeGateModal : MenuModal
{
    internal const string Template = "Prefabs/UI/AgeGateModal";

    [Authored] public Button confirmButton = null!;

    [Inject] readonly DatePicker datePicker = null!;
    [Inject] readonly AgeGateProfileInterface ageGateProfileInterface = null!;
    [Inject] readonly GameProfileRequestFactory requestFactory = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;

    protected override void Initialized()
    {
        base.Initialized();
        confirmButton.OnClick += Confirm;
    }

    protected override void InitializedThenEnabled()
    {
        base.InitializedThenEnabled();
        datePicker.ValidDate.OnValueChanged += UpdateButton;
        // The event reports only later changes, so the button is set once for the date that the
        // picker already shows.
        UpdateButton();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        datePicker.ValidDate.OnValueChanged -= UpdateButton;
    }

    protected override void OnFinishCloseModal(PanelDeactivationContext context)
    {
        base.OnFinishCloseModal(context);
        // Create makes a new copy each time, so closed ones would pile up if they weren't
        // destroyed.
        Object.GameplayDestroy();
    }

    void UpdateButton() => confirmButton.Interactable = datePicker.ValidDate.Current;

    void Confirm()
    {
        // Ignores further taps.
        confirmButton.OnClick -= Confirm;
        var request = requestFactory.Create(ProfileModificationReason.AgeGatePrompt);
        // Must come before sending, because it adds the item to the request and registers the
        // handler that stores the accepted date.
        ageGateProfileInterface.SetUserBirthDate(request, datePicker.PickedDate.Current);
        // Always also runs after a rejection, so a failed request doesn't leave the player in a
        // modal whose button no longer reacts.
        profileInterface.SendCustomRequest(request).Always(CloseModal);
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public AgeGateModal Create()
        {
            var modal = instantiator.Copy<AgeGateModal>(Template);
            modal.OpenModal();
            return modal;
        }
    }
}
