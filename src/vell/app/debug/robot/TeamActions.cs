using System.Collections;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Makes the robot fill the team's empty places in the menu, as a player would who has emptied them by accident.</summary>
sealed class TeamActions(Robot robot)
{
    /// <summary>Returns null if nobody is missing, or if the team's tab can't be opened now.</summary>
    public IEnumerator? NextAction(Scene menu)
    {
        var inventory = menu.Container.Resolve<IReadableInventory>();
        if (inventory.AnyCharacterEquipped() && inventory.GetNumEquippedAliens() >= Math.Min(inventory.GetAlienLoadOut().Count, inventory.GetAllAliens().Count)) return null;
        var navigation = menu.Container.Resolve<PanelNavigationController>();
        return navigation.AtRoot && !navigation.NonInteractive ? FillSlot(menu, navigation) : null;
    }

    IEnumerator FillSlot(Scene menu, PanelNavigationController navigation)
    {
        var team = navigation.Tabs.First(static tab => tab.AssetName == "Team");
        yield return Robot.RunAndRest(robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(team)!), 1.5f);
        if (menu.Find<TeamSelectorComp>(includeInactive: false)?.AllSlots.FirstOrDefault(static slot => slot.IsEmpty) is not { } emptySlot) yield break;
        yield return Robot.RunAndRest(robot.Tap(emptySlot), 1.5f);
        if (robot.World.Scenes.Find<SelectionPanel>(includeInactive: false) is not { } selection) yield break;
        var freeAlien = selection.Object.GetAllInChildren<SelectionButton>().Find(static card => card.ReferenceElement is { InUse: false });
        if (freeAlien != null) yield return Robot.RunAndRest(robot.Tap(freeAlien), 1);
        yield return Robot.RunAndRest(robot.Tap(selection.focusComp.FocusSelectMainButton), 1);
        if (robot.World.Scenes.Find<BackButton>(includeInactive: false) is { } back) yield return Robot.RunAndRest(robot.Tap(back.Button), 1.5f);
    }
}
