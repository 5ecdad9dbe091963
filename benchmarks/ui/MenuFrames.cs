using System.Collections;
using Vell.Engine;
using Vell.Game.Menu;

namespace Vell.Benchmarks;

/// <summary>Visits all tabs and the screens of the options twice, because the first visit also has to create them.</summary>
sealed class MenuFrames : MenuFrameBenchmark
{
    static readonly (string Name, Action<NavigableOptionsPanel> Open)[] screens =
    [
        ("account", static options => options.OpenCloudAccount()), ("code", static options => options.OpenCodeRedeem()),
        ("credits", static options => options.OpenCredits()),
    ];

    protected override IEnumerator Visit()
    {
        var navigation = MenuServices.Resolve<PanelNavigationController>();
        foreach (string visit in (string[])["first", "second"])
        {
            // The first tab is open at the start, so it is visited last.
            foreach (var tab in navigation.Tabs.Skip(1).Append(navigation.Tabs[0]))
            {
                CurrentStep = $"{tab.AssetName}, {visit}";
                navigation.ChangePanel(tab, additionalConfiguration: null);
                yield return new WaitSeconds(1);
                if (navigation.GetPanel(tab) is not NavigableOptionsPanel options) continue;
                foreach (var (name, open) in screens)
                {
                    CurrentStep = $"{name}, {visit}";
                    open(options);
                    yield return new WaitSeconds(1);
                    CurrentStep = $"leaving {name}, {visit}";
                    navigation.PopPanel();
                    yield return new WaitSeconds(1);
                }
            }
        }
        CurrentStep = null;
    }
}
