using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Services;

namespace Vell.Game.WorldMap;

/// <summary>Manages the day's opponents for quick battles. New ones arrive at midnight (UTC). The first victory against each pays more than later ones.</summary>
public sealed class QuickPlayManager : IDisposable
{
    const string kQuickPlayResetTimer = "quickPlayResetTimer";
    const string kQuickPlayProgresses = "quickPlayProgresses";
    const string kQuickPlayViewed = "quickPlayViewed";
    const string SlotKeyPrefix = "progress";

    readonly ITimeService timeService;
    readonly VellSaveManager saveManager;
    readonly EncounterFactoryQuickPlay encounterFactory;
    readonly PendingEncounterManager pendingEncounterManager;
    readonly QuickPlaySettingsScriptable settings;
    readonly WorldMapProgressManager worldMapProgress;
    readonly IMutableDataContainer saved;
    readonly List<QuickPlayProgress> progresses = [];
    List<IEncounterInstance> encounters = [];
    bool isViewed;

    public QuickPlayManager(
        ITimeService timeService, VellSaveManager saveManager, EncounterFactoryQuickPlay encounterFactory,
        PendingEncounterManager pendingEncounterManager, QuickPlaySettingsScriptable settings, WorldMapProgressManager worldMapProgress)
    {
        (this.timeService, this.saveManager, this.encounterFactory) = (timeService, saveManager, encounterFactory);
        (this.pendingEncounterManager, this.settings, this.worldMapProgress) = (pendingEncounterManager, settings, worldMapProgress);
        saved = saveManager.ReadQuickPlayDataContainer();
        ResetDateTime = saved.TryGetDoubleValue(kQuickPlayResetTimer, out double seconds) ? DateTime.UnixEpoch.AddSeconds(seconds) : NextMidnight;
        // A reset time after the next midnight was saved with a wrong clock. Waiting for it could take years.
        if (ResetDateTime > NextMidnight) ResetDateTime = default;
        isViewed = saved.GetBoolValue(kQuickPlayViewed);
        LoadOrChooseOpponents(saved.GetDataContainerValue(kQuickPlayProgresses));
        UpdateTime(timeService.CurrentGlobalUTCDateTime);
        Save();
        timeService.TimeChanged += UpdateTime;
    }

    public event Action? OnViewedStateUpdated;

    /// <summary>
    /// Creates new battles for all slots on each call. Only a victory in one of the latest battles counts, so a screen must keep the ones that it shows.
    /// </summary>
    public IReadOnlyList<IEncounterInstance> Encounters
    {
        get
        {
            SetupEncounters();
            return encounters;
        }
    }

    public IReadOnlyList<QuickPlayProgress> EncounterProgresses => progresses;
    public DateTime ResetDateTime { get; private set; }

    /// <summary>The slot of the last battle. 0 before the first one and after midnight, -1 if the last battle wasn't one of the current ones.</summary>
    public int LastEncounterVisited { get; private set; }

    /// <summary>Whether the player has seen the battles, or can't fight them yet.</summary>
    public bool BreadcrumbViewed => isViewed || IsLocked;

    /// <summary>Whether the battle that unlocks quick play still has to be won.</summary>
    public bool IsLocked => CheckEncounterShouldBeLocked(settings.quickPlayUnlockedAfterUrl);

    DateTime NextMidnight => timeService.CurrentGlobalUTCDateTime.Date.AddDays(1);

    public QuickPlayProgress? GetProgressForEncounter(IEncounterInstance encounter) => progresses.ElementAtOrDefault(encounters.IndexOf(encounter));

    /// <summary>Returns the node that unlocks the slot.</summary>
    public WorldMapNodeUrl GetWorldMapURL(int slotIndex) => settings.encounterSlots[slotIndex].unlockedAfter;

    /// <summary>Always true if the URL names no node.</summary>
    public bool CheckEncounterShouldBeLocked(WorldMapNodeUrl url) =>
        worldMapProgress.GetExistingMapProgress(url.GalaxyId)?.GetExistingNodeSave(url.ZoneId, url.NodeId)?.State != WorldMapNodeState.Complete;

    /// <inheritdoc cref="Encounters"/>
    public void SetupEncounters() => encounters = [.. settings.encounterSlots.Select((_, slot) => Create(slot))];

    /// <summary>Makes this battle the next one.</summary>
    public void SetPendingEncounter(IEncounterInstance encounter)
    {
        pendingEncounterManager.SetPendingEncounter(encounter);
        LastEncounterVisited = encounters.IndexOf(encounter);
        pendingEncounterManager.OnEncounterInstanceResolved -= HandleBattleEnd;
        pendingEncounterManager.OnEncounterInstanceResolved += HandleBattleEnd;
    }

    public void UserViewedEncounters()
    {
        if (isViewed) return;
        SetViewed(true);
        Save();
    }

    public void ResetViewed() => SetViewed(false);

    public void Dispose()
    {
        timeService.TimeChanged -= UpdateTime;
        pendingEncounterManager.OnEncounterInstanceResolved -= HandleBattleEnd;
    }

    void UpdateTime(DateTime now)
    {
        if (ResetDateTime >= now) return;
        LastEncounterVisited = 0;
        ResetDateTime = NextMidnight;
        LoadOrChooseOpponents(savedSlots: null);
        ResetViewed();
        Save();
    }

    void LoadOrChooseOpponents(IDataContainer? savedSlots)
    {
        progresses.Clear();
        for (int slot = 0; slot < settings.encounterSlots.Length; slot++)
            progresses.Add(new(settings.encounterSlots[slot], savedSlots?.GetDataContainerValue(SlotKeyPrefix + slot)));
        SetupEncounters();
    }

    IEncounterInstance Create(int index)
    {
        var (slot, progress) = (settings.encounterSlots[index], progresses[index]);
        bool isFirstWin = progress.Wins < 1;
        var opponent = slot.characterPool?.characters.ElementAtOrDefault(progress.CharacterIndex);
        var reward = isFirstWin ? slot.firstTimeRewards.ElementAtOrDefault(progress.OneTimeRewardIndex)
            : slot.continuousRewards.ElementAtOrDefault(progress.ContinuousRewardIndex);
        return encounterFactory.Create(new()
        {
            Difficulty = progress.DifficultyValue,
            Reward = reward?.FixedRewards,
            ChosenCharacters = opponent == null ? [] : [opponent],
            ExpMultiplier = isFirstWin ? settings.firstTimeRewardExpMultiplier : 1,
            EncounterSlotID = slot.productionID,
            CustomScripting = slot.customScripting.ElementAtOrDefault(progress.CustomScriptingIndex),
            Environment = slot.environmentPool?.environments.ElementAtOrDefault(progress.EnvironmentIndex),
            OpponentID = opponent?.AssetName ?? "",
        });
    }

    void HandleBattleEnd(IEncounterInstance instance, EncounterResult result)
    {
        pendingEncounterManager.OnEncounterInstanceResolved -= HandleBattleEnd;
        int slot = encounters.IndexOf(instance);
        if (slot >= 0)
        {
            if (result.Outcome == EncounterOutcome.win) progresses[slot].Wins++;
            encounters[slot] = Create(slot);
        }
        Save();
    }

    void SetViewed(bool value)
    {
        isViewed = value;
        OnViewedStateUpdated?.Invoke();
    }

    void Save()
    {
        var slots = new MutableDataContainer();
        for (int slot = 0; slot < progresses.Count; slot++) slots.SetValue(SlotKeyPrefix + slot, progresses[slot].Save());
        saved.SetValue(kQuickPlayResetTimer, (ResetDateTime - DateTime.UnixEpoch).TotalSeconds);
        saved.SetValue(kQuickPlayViewed, isViewed);
        saved.SetValue(kQuickPlayProgresses, slots);
        saveManager.SaveQuickPlayDataContainer(saved);
    }
}
