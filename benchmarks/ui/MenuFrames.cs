using System.Collections;
using Vell.Engine;
using Vell.Game.Menu;

namespace Vell.Benchmarks;

/// <summary>Goes through all tabs and the screens of the options, twice: what is made at the first time is there at the second.</summary>
sealed class MenuFrames : VisitFrames
{
    static readonly (string Name, Action<NavigableOptionsPanel> Open)[] screens =
    [
        ("account", static options => options.OpenCloudAccount()), ("code", static options => options.OpenCodeRedeem()),
        ("credits", static options => options.OpenCredits()),
    ];

    protected override IEnumerator Visit()
    {
        var navigation = Menu.Resolve<PanelNavigationController>();
        foreach (string time in (string[])["first", "second"])
        {
            foreach (var tab in navigation.Tabs.Skip(1).Append(navigation.Tabs[0]))
            {
                CurrentStep = $"{tab.AssetName}, {time}";
                navigation.ChangePanel(tab, null);
                yield return new WaitSeconds(1);
                if (navigation.GetPanel(tab) is not NavigableOptionsPanel options) continue;
                foreach (var (name, open) in screens)
                {
                    CurrentStep = $"{name}, {time}";
                    open(options);
                    yield return new WaitSeconds(1);
                    CurrentStep = $"leaving {name}, {time}";
                    navigation.PopPanel();
                    yield return new WaitSeconds(1);
                }
            }
        }
        CurrentStep = null;
    }
}
