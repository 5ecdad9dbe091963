using System.Collections;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Chooses what the robot does in the menu: it goes to the next battle.</summary>
sealed class MenuActions(Robot robot)
{
    /// <summary>Returns the next action, or null if the robot has to wait.</summary>
    public IEnumerator? NextAction(Scene menu)
    {
        if (menu.Find<TitleCardPanel>(includeInactive: false) is { IsFullyActive: true } title) return Robot.RunAndRest(robot.Tap(title), 1);
        if (menu.Find<LiveOpsBanner>(includeInactive: false) is { } banner)
            return banner.InteractionGroup.Interactable ? Robot.RunAndRest(robot.Tap(banner.Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Close")), 1) : null;
        var navigation = menu.Container.Resolve<PanelNavigationController>();
        if (!navigation.AtRoot || navigation.NonInteractive) return null;
        var modes = menu.Roots.SelectMany(static root => root.GetAllInChildren<NavigablePlayPanelButton>())
            .Where(static mode => mode.IsActiveAndEnabled && mode.Button.IsUsable && !IsForTesters(mode)).ToList();
        // A robot that knows the game keeps to the story, whose second galaxy opens after the training.
        var story = robot.IsNewcomer ? null : FindMode("plate_battle") ?? FindMode("plate_training");
        if (modes.Count > 0) return robot.TapIfUncovered(story ?? modes[robot.World.Random.Range(0, modes.Count)], 1);
        var play = navigation.Tabs.First(static tab => tab.AssetName == "Play");
        return robot.TapIfUncovered(navigation.NavOverlay.GetTrayButtonTransform(play)!, 1);

        NavigablePlayPanelButton? FindMode(string plate) => modes.Find(mode => mode.BackgroundPlate.Sprite?.Name.EndsWith(plate, StringComparison.Ordinal) == true);
    }

    internal static bool IsForTesters(NavigablePlayPanelButton mode) => mode.TitleText.Text.StartsWith("Debug", StringComparison.Ordinal);
}
