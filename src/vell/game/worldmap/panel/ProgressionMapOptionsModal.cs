using Vell.Game.Menu;
using Vell.Game.Online;

namespace Vell.Game.WorldMap;

/// <summary>The settings that players may want without leaving the map.</summary>
public sealed class ProgressionMapOptionsModal : MenuModal
{
    internal const string Template = "Prefabs/UI/ProgressionMapOptionsModal";

    /// <summary>Hidden if the account has a password, because it has then already been linked or secured.</summary>
    [Authored] public SceneObject cloudAccountButton = null!;

    /// <summary>How long the window can't be closed after its opening animation, in seconds of real time.</summary>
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
