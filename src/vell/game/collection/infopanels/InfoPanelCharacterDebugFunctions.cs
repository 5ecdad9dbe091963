/*
 * Connects the test button on the hero's page to the profile, for whichever hero the page shows
 * when it is pressed.
 */
using Vell.Game.Profile;

namespace Vell.Game.Collection;

/// <summary>Lets testers level up a hero at once. Hidden in release builds.</summary>
public sealed class InfoPanelCharacterDebugFunctions : Component
{
    [Authored] public InfoPanelCharacter infoPanel = null!;

    [Inject] readonly IReleaseBuildService releaseBuildService = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;

    public void OnPressLevelCharacterUp() =>
        profileInterface.PerformCharacterLevelUp(infoPanel.CurrentInfoSelection!.InstanceID, CurrencyType.BasicCurrency);

    protected override void Created()
    {
        // The template puts this component on the button's own node, so the button disappears with
        // it.
        if (releaseBuildService.IsReleaseBuild) Object.SetActive(false);
    }
}
