using Vell.Game.Menu;
using Vell.Game.Online;

namespace Vell.Game.WorldMap;

/// <summary>The settings that players may want without leaving the map.</summary>
public sealed class ProgressionMapOptionsModal : MenuModal
{
    internal const string Template = "Prefabs/UI/ProgressionMapOptionsModal";

    /// <summary>An account with a password has come here or is safe: there is nothing to bring.</summary>
    [Authored] public SceneObject cloudAccountButton = null!;

    /// <summary>Seconds of real time, so that the tap that opened the window does not close it too.</summary>
    [Authored] public float minimumTimeBeforeClosable = .25f;

    [Inject] readonly Lazy<AccountLinkModal> accountLinkModal = null!;
    [Inject] readonly IUserProfileLinker profileLinker = null!;

    float closableFrom;

    public override void CloseModal()
    {
        if (World.Time.UnscaledNow >= closableFrom) base.CloseModal();
    }

    public void OpenAccountLink()
    {
        CloseModal();
        accountLinkModal.Value.OpenModal();
    }

    protected override void Dismiss() => CloseModal();

    protected override void OnBeginOpenModal(PanelActivationContext context)
    {
        cloudAccountButton.SetActive(!profileLinker.IsAccountSecuredWithPassword);
        base.OnBeginOpenModal(context);
    }

    protected override void OnFinishOpenModal(PanelActivationContext context)
    {
        base.OnFinishOpenModal(context);
        closableFrom = World.Time.UnscaledNow + minimumTimeBeforeClosable;
    }
}
