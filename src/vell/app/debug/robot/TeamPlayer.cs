/*
 * Compares the equipped team with what the inventory could supply and, if something is missing,
 * returns a routine that taps through the menu to fill one place. NextAction only decides; the
 * taps happen while FillPlace is being run, and each screen is looked up after the tap that should
 * open it. One run fills at most one place, so further gaps need further calls.
 */
using System.Collections;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Fills the team's empty places in the menu, as who has emptied them by accident does.</summary>
sealed class TeamPlayer(Robot robot)
{
    /// <summary>Null: nobody is missing, or the way to the team's tab isn't free.</summary>
    public IEnumerator? NextAction(Scene menu)
    {
        var inventory = menu.Container.Resolve<IReadableInventory>();
        // An empty place counts only if an alien exists for it: with three places and two aliens,
        // two equipped ones are enough. The character is checked separately.
        if (inventory.AnyCharacterEquipped() && inventory.GetNumEquippedAliens() >= Math.Min(inventory.GetAlienLoadOut().Count, inventory.GetAllAliens().Count)) return null;
        var navigation = menu.Container.Resolve<PanelNavigationController>();
        return navigation.AtRoot && !navigation.NonInteractive ? FillPlace(menu, navigation) : null;
    }

    IEnumerator FillPlace(Scene menu, PanelNavigationController navigation)
    {
        var team = navigation.Tabs.First(static tab => tab.AssetName == "Team");
        yield return Robot.Then(robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(team)!), 1.5f);
        if (menu.Find<TeamSelectorComp>(includeInactive: false)?.AllSlots.FirstOrDefault(static slot => slot.IsEmpty) is not { } place) yield break;
        yield return Robot.Then(robot.Tap(place), 1.5f);
        if (robot.World.Scenes.Find<SelectionPanel>(includeInactive: false) is not { } choice) yield break;
        // Null if every card is in use. Then only the tap on a card is left out, and the routine
        // still goes on to the main button.
        var free = choice.Object.GetAllInChildren<SelectionButton>().Find(static card => card.ReferenceElement is { InUse: false });
        if (free != null) yield return Robot.Then(robot.Tap(free), 1);
        yield return Robot.Then(robot.Tap(choice.focusComp.FocusSelectMainButton), 1);
        // NextAction returns null while the navigation isn't at its root, so the routine ends by
        // leaving the panel.
        if (robot.World.Scenes.Find<BackButton>(includeInactive: false) is { } back) yield return Robot.Then(robot.Tap(back.Button), 1.5f);
    }
}
