/*
 * Shows the update message with buttons that depend on whether the update is required.
 * Factory.Create copies the template, fills it through Configure and only then opens it. Configure
 * leaves either the confirm or the leave button active, and Dismiss goes by that button to decide
 * whether closing the dialog continues the game or quits it.
 */
using Vell.Framework.Localization;

namespace Vell.Game.Online;

/// <summary>Tells the player about a newer version. If the update is required, the player can only get it or quit.</summary>
public sealed class OnlineAppUpdateModal : OnlineModal
{
    internal const string Template = "Prefabs/UI/OnlineAppUpdateModal";
    const string VersionTag = "[#version]";

    /// <summary>The height of the store button with the space below it.</summary>
    const float StoreHeight = 198;

    [Authored] public UIRect window = null!;
    [Authored] public Label descriptionText = null!;
    [Authored] public Button storeButton = null!, confirmButton = null!, leaveButton = null!;

    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly AppStoreURLMapper appStoreURLMapper = null!;

    /// <summary>
    /// Called when the player confirms, not when the player leaves. May be null.
    /// </summary>
    Action? actionOnDismissal;

    public void Confirm()
    {
        CallOnce(ref actionOnDismissal);
        CloseModal();
    }

    public void OpenStorePage() => World.Device.OpenPage(appStoreURLMapper.StorePageURL);

    public void Leave() => World.Leave();

    /// <summary>Shows or hides the store button and adjusts the height of the window.</summary>
    internal void ShowStore(bool hasStore)
    {
        // The height is changed by a difference, so a repeated call with the same state must not
        // apply it twice. Hiding the button turns a height of 600 into 402, and showing it again
        // restores 600. The template's height must therefore fit the button's state in the
        // template.
        if (storeButton.Object.IsActive == hasStore) return;
        storeButton.Object.SetActive(hasStore);
        window.SizeDelta += new Vector2(0, hasStore ? StoreHeight : -StoreHeight);
    }

    protected override void Dismiss()
    {
        // A required update has no active confirm button, so dismissing the dialog quits the game
        // instead of getting around the update.
        if (confirmButton.Object.IsActive) Confirm();
        else Leave();
    }

    void Configure(AppUpdateState updateState, string latestAppVersion, Action? actionDismissed)
    {
        // Any other state counts as an optional update.
        bool isRequired = updateState == AppUpdateState.UpdateRequired;
        confirmButton.Object.SetActive(!isRequired);
        leaveButton.Object.SetActive(isRequired);
        // Without a store page there is nothing to open, so the button is hidden.
        ShowStore(appStoreURLMapper.StorePageURL.Length > 0);
        // The second sentence is added only for a required update. The version is filled in only
        // in the first.
        descriptionText.Text = Text("modal_app_update_description_1").Replace(VersionTag, latestAppVersion)
            + (isRequired ? " " + Text("modal_app_update_description_2") : "");
        actionOnDismissal = actionDismissed;
    }

    string Text(string key) => localizationHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.online));

    public sealed class Factory(Instantiator instantiator)
    {
        public OnlineAppUpdateModal Create(AppUpdateState updateState, string latestAppVersion, Action? actionDismissed)
        {
            var modal = instantiator.Copy<OnlineAppUpdateModal>(Template);
            modal.Configure(updateState, latestAppVersion, actionDismissed);
            // Opened last, so that the dialog never appears with the template's texts and buttons.
            modal.OpenModal();
            return modal;
        }
    }
}
