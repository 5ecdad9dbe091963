using System.Collections;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Game.Collection;
using Vell.Game.Menu;

namespace Vell.Benchmarks;

/// <summary>Opens a list of 200 aliens, scrolls it to its end and back, sorts it and leaves, several times.</summary>
sealed class SelectionFrames : MenuFrameBenchmark
{
    protected override IEnumerator Visit()
    {
        new CollectionFiller(MenuServices).AddAliens(count: 200);
        var team = World.Scenes.Find<TeamSelectorComp>(includeInactive: true)!;
        yield return new WaitSeconds(1);
        for (int i = 0; i < 5; i++)
        {
            CurrentStep = i == 0 ? "first opening" : "opening";
            // Opens the list, from which the player chooses an alien for the team's first slot.
            team.StartAlienDive(team.TorkSlots[0].LinkedSlot!);
            yield return new WaitSeconds(1);
            var panel = World.Scenes.Find<SelectionPanel>()!;
            CurrentStep = "scrolling";
            // The scroll position is 1 at the top and 0 at the bottom. It goes down and up again.
            for (float distance = 0; distance < 2; distance += .01f)
            {
                panel.ScrollView.VerticalPosition = MathF.Abs(1 - distance);
                yield return null;
            }
            CurrentStep = "sorting";
            panel.IncrementSortingMetric();
            yield return new WaitSeconds(.5f);
            CurrentStep = "leaving";
            MenuServices.Resolve<IPanelNavigationController>().PopPanel();
            yield return new WaitSeconds(1);
            CurrentStep = null;
        }
    }
}
