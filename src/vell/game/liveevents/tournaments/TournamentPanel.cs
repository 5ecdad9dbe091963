using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Game.LiveEvents;

/// <summary>The screen of the galaxies that are open for a limited time.</summary>
public sealed class TournamentPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/TournamentPanel";

    /// <summary>An inactive template that is copied for each tournament.</summary>
    [Authored] public TournamentPanelButton buttonTemplate = null!;

    /// <summary>Fills the screen when there are fewer than two tournaments.</summary>
    [Authored] public SceneObject filler = null!;

    [Inject] readonly Instantiator instantiator = null!;

    readonly List<TournamentPanelButton> buttons = [];

    public void Configure(IReadOnlyList<IWorldMapData> activeTournaments)
    {
        filler.SetActive(activeTournaments.Count < 2);
        while (buttons.Count < activeTournaments.Count) buttons.Add(instantiator.Copy(buttonTemplate, buttonTemplate.Transform.Parent));
        for (int i = 0; i < buttons.Count; i++)
        {
            buttons[i].Object.SetActive(i < activeTournaments.Count);
            if (i < activeTournaments.Count) buttons[i].Configure(this, activeTournaments[i]);
        }
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        foreach (var button in buttons) button.Clean();
    }

    public sealed class Factory(DepthPanelServices services) : Factory<TournamentPanel>(services, Template)
    {
        public TournamentPanel Create(IReadOnlyList<IWorldMapData> activeTournaments, Action onClose) =>
            Open(onClose, panel => panel.Configure(activeTournaments));
    }
}
