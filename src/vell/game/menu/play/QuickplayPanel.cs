using System.Collections;
using System.Globalization;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.WorldMap;

namespace Vell.Game.Menu;

/// <summary>Lists the day's opponents for quick battles.</summary>
public sealed class QuickplayPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/QuickplayPanel";

    [Authored] public Label timerText = null!;
    [Authored] public ScrollView scrollRect = null!;

    /// <summary>The first row; the others are copies of it.</summary>
    [Authored] public QuickplayPanelButton firstButton = null!;

    /// <summary>Seconds that the opponent of the last battle is in view before the player can go on.</summary>
    [Authored] public float unlockDelay = 2;

    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly QuickPlayManager quickPlayManager = null!;
    [Inject] readonly VellGalaxyMapDatabase galaxyDatabase = null!;
    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly IInputBlockingOverlay inputBlocker = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    readonly List<QuickplayPanelButton> quickplayPanelButtons = [];
    bool comesFromBattle;
    TimeSpan shownTime;
    DateTime shownResetTime;

    public void Configure(QuickplayEntranceConfiguration? config)
    {
        comesFromBattle = config != null;
        ShowEncounters();
        scrollRect.VerticalPosition = 1;
        ShowTime();
    }

    protected override void LateFrame()
    {
        // At midnight there are new opponents, and battles against yesterday's no longer count.
        if (shownResetTime != quickPlayManager.ResetDateTime) ShowEncounters();
        ShowTime();
    }

    void ShowEncounters()
    {
        shownResetTime = quickPlayManager.ResetDateTime;
        var encounters = quickPlayManager.Encounters;
        // Creates all rows before any of them is filled: a copy would keep the content of its original.
        while (quickplayPanelButtons.Count < encounters.Count)
            quickplayPanelButtons.Add(quickplayPanelButtons.Count == 0 ? firstButton : instantiator.Copy(firstButton, firstButton.Transform.Parent));
        for (int i = 0; i < encounters.Count; i++)
        {
            var key = quickPlayManager.GetWorldMapURL(i);
            string? lockedReason = quickPlayManager.CheckEncounterShouldBeLocked(key) ? DescribeUnlocking(key) : null;
            quickplayPanelButtons[i].Configure(encounters[i], quickPlayManager.EncounterProgresses[i], lockedReason, this);
        }
        quickPlayManager.UserViewedEncounters();
    }

    /// <summary>Names the battle that unlocks the opponent, as the star map does, where battles are numbered through the whole galaxy.</summary>
    string DescribeUnlocking(WorldMapNodeUrl key)
    {
        var zones = galaxyDatabase.GetGalaxyForId(key.GalaxyId)?.Zones ?? [];
        int index = Array.FindIndex(zones, zone => zone.Id == key.ZoneId);
        if (index < 0) return "";
        int number = zones.Take(index).Sum(static zone => zone.Nodes.Length) + Array.FindIndex(zones[index].Nodes, node => node.Id == key.NodeId) + 1;
        return UIText.Menu("panel_quickplay_opens_after").Localize(localizationHelper)
            .Replace("[#place]", UIText.Content(zones[index].ZoneEnvironment?.LocalizedNameID ?? "").Localize(localizationHelper))
            .Replace("[#number]", number.ToString(CultureInfo.InvariantCulture));
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        base.AfterActivation(context);
        // The first opponent, whose index is 0, is in view already.
        if (comesFromBattle && quickPlayManager.LastEncounterVisited >= 1) StartRoutine(ScrollToOpponent(quickPlayManager.LastEncounterVisited));
        comesFromBattle = false;
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        foreach (var button in quickplayPanelButtons) button.Clean();
    }

    IEnumerator ScrollToOpponent(int slot)
    {
        using var blockLens = inputBlocker.RequestBlockInput();
        using var backLens = BackButton?.RequestButtonNonInteractable();
        yield return scrollRect.GlideTo(1 - slot / (quickplayPanelButtons.Count - 1f));
        yield return new WaitSeconds(unlockDelay);
    }

    void ShowTime()
    {
        var remaining = quickPlayManager.ResetDateTime - timeService.CurrentGlobalUTCDateTime;
        remaining = TimeSpan.FromSeconds(Math.Max(0, Math.Floor(remaining.TotalSeconds)));
        if (remaining == shownTime && timerText.Text.Length > 0) return;
        shownTime = remaining;
        timerText.Text = $"{UIText.Menu("panel_quickplay_refresh").Localize(localizationHelper)} <sprite name=\"kit/icons/timer\"> {remaining:hh\\:mm\\:ss}";
    }

    public sealed class Factory(DepthPanelServices services) : Factory<QuickplayPanel>(services, Template)
    {
        /// <param name="config">Set when the player returns from a quick battle; null when the panel is opened from the tab.</param>
        public QuickplayPanel Create(QuickplayEntranceConfiguration? config, Action onClose) => Open(onClose, panel => panel.Configure(config));
    }
}
