/*
 * Keeps the zone header, the panel about a node and the line about the next reward in step with
 * the map. UpdateZoneHeader stores the zone whose progress is counted. FocusOnEncounter stores the
 * node that the battle and team buttons work on, and CloseFocus clears it. In between, events of
 * the action queue, the tutorial and completed nodes refresh the parts that depend on them. For
 * display, battles are created afresh through Preview, while ToBattle hands the node's data to the
 * encounter handler and loads the battle scene.
 */
using System.Globalization;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>The screen in front of the map. Shows the current zone, and the opponent and the prizes of the selected node.</summary>
public sealed class ProgressionMapPanel : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/ProgressionMapPanel";

    /// <summary>Animator parameters: whether the panel about a node is raised, and whether everything is hidden behind another screen.</summary>
    internal const string IsFocusedParameter = "Focus", IsHiddenParameter = "Dive";

    /// <summary>The animator's state while the panel about a node is raised.</summary>
    internal const string RaisedState = "ProgressionMapPanelOn";
    const string Menu = nameof(LocalizedTextCategory.menu), Content = nameof(LocalizedTextCategory.content);

    [Authored] public Animator PanelAnimator = null!;
    [Authored] public WorldMapAdvanceZoneIndicatorController ZoneIndicators = null!;

    /// <summary>For templates that react when the panel about a node rises or lowers.</summary>
    [Authored] public BaseDispatcher? DispatcherFocusPanelIn, DispatcherFocusPanelOut;
    [Authored] internal Label zoneNameText = null!, progressText = null!, battleTitleText = null!, opponentText = null!;
    [Authored] internal Image zoneSpriteArea = null!;
    [Authored] internal Label breadcrumbText = null!;
    [Authored] internal CanvasGroup breadcrumbCanvasGroup = null!;
    [Authored] internal MapTips tips = null!;
    [Authored] internal Image breadcrumbPicture = null!;
    [Authored] internal RawImage opponentFace = null!;
    [Authored] internal ProgressionMapPanelCharacterComp[] leftSideCharacters = [], rightSideCharacters = [];
    [Authored] internal Button battleButton = null!;
    [Authored] internal Button equipButton = null!;
    [Authored] internal SceneObject battleHighlight = null!, equipHighlight = null!, garland = null!;
    [Authored] internal CanvasGroup interactionGroup = null!;
    [Authored] internal ProgressionMapLotteryRewardsVisualizer rewardsVisualizer = null!;

    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;
    [Inject] readonly WorldMapEncounterHandler encounterHandler = null!;
    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly WorldMapProgress galaxyProgress = null!;
    [Inject] readonly EncounterFactoryWorldMap encounterFactory = null!;
    [Inject] readonly Lazy<IWorldMapStructureProvider> mapStructureProvider = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;
    [Inject] readonly TutorialTracker tracker = null!;
    [Inject] readonly VellHeroModeManager heroModeManager = null!;
    [Inject] readonly NextPrizeFinder nextPrize = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;
    [Inject] readonly ProgressionMapEquipPanel.Factory equipPanelFactory = null!;
    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly OnlineGameModal.Factory closedModalFactory = null!;
    [Inject] readonly PendingMenuManager pendingMenu = null!;
    [Inject] readonly VellNavigablePanelDatabase panels = null!;
    [Inject] readonly Lazy<ProgressionMapOptionsModal> optionsModal = null!;

    /// <summary>
    /// Set only while the team screen is open, which keeps DiveToEquip from opening a second one.
    /// </summary>
    ProgressionMapEquipPanel? activeEquipPanel;
    /// <summary>
    /// Null while no node is selected; ToBattle and DiveToEquip then do nothing.
    /// </summary>
    VellMapNodeEncounter? selectedEncounterNode;
    VellMapZone? shownZone;
    /// <summary>
    /// The flag focusPanelRaised repeats what the animator was last told, so that SetRaised can
    /// ignore calls that change nothing.
    /// </summary>
    bool isCircus, focusPanelRaised;
    /// <summary>
    /// The unscaled time from which Frame may refresh the remaining time again.
    /// </summary>
    float nextSecond;

    public void OpenOptions() => optionsModal.Value.OpenModal();

    public void UpdateZoneHeader(VellMapZone zone)
    {
        // The zone and isCircus must both be set before UpdateProgress runs below, because they
        // decide which nodes it counts and which heading it shows.
        shownZone = zone;
        var world = new MapWorld(zone.ZoneData);
        isCircus = world.IsCircus;
        garland.SetActive(isCircus);
        zoneNameText.Text = isCircus ? GalaxyName : Localize(zone.ZoneData.ZoneEnvironment?.LocalizedNameID ?? "", Content);
        // The circus only borrows the environment of a planet, so its own tent is shown beside its name.
        zoneSpriteArea.Sprite = isCircus ? World.Resources.Load<Sprite>(world.SmallPlanet) : LoadPicture(zone.ZoneData.ZoneEnvironment?.EnvironmentIcon);
        // A zone without an icon gives a null sprite, and the whole image is then hidden.
        zoneSpriteArea.Object.SetActive(zoneSpriteArea.Sprite != null);
        UpdateProgress();
    }

    public void FocusOnEncounter(VellMapNodeEncounter encounterNode)
    {
        // Stored before UpdateBattleButton runs below, which compares this node's id with the
        // battle that the tutorial requires.
        selectedEncounterNode = encounterNode;
        var preview = Preview(encounterNode);
        // The left cards, for the player's team, carry archetype badges, while the right ones
        // carry the pictures of the opposing aliens.
        ShowTeam(leftSideCharacters, preview.LeftTeam.Aliens, BadgeOf);
        ShowTeam(rightSideCharacters, preview.RightTeam.Aliens, static alien => alien.Representation.AlienBase.SimpleWeakAsset);
        // The first character stands for the whole opposing side, so the right team must have at
        // least one.
        var opponent = preview.RightTeam.Characters[0].CharacterRecipe.Representation;
        battleTitleText.Text = GetBattleTitle(encounterNode);
        opponentText.Text = opponent.LocalizedName;
        opponentFace.ShowFace(opponent.CharacterBase.SimpleWeakAsset, assetRetrievalService);
        rewardsVisualizer.Configure(encounterNode.RewardInformation.lotteryReward, encounterNode.RewardInformation.fixedReward);
        UpdateBattleButton();
        SetRaised(true);
    }

    public void CloseFocus(NodeDeselectionReason deselectionReason)
    {
        selectedEncounterNode = null;
        // The panel will show the new node at once, so it needn't be lowered.
        if (deselectionReason == NodeDeselectionReason.SelectedNewNode) return;
        SetRaised(false);
        rewardsVisualizer.Clear();
    }

    public void ToBattle()
    {
        // Everything that could stop the battle is checked before anything changes, so a refused
        // press neither sets up an encounter nor marks the node as visited.
        if (selectedEncounterNode is not { } node || !loadManager.CanBeginAsyncLoad || !HasTeam) return;
        var structure = mapStructureProvider.Value;
        // The galaxy counts as closed from the exact moment of its expiry, and the clock used is
        // the time service's global UTC time.
        if (structure.GetGalaxy().ExpiryDate <= timeService.CurrentGlobalUTCDateTime)
        {
            ShowGalaxyClosed();
            return;
        }
        // The encounter is set up before the scene load is requested, so that it is ready when the
        // battle scene starts.
        encounterHandler.SetupEncounter(node.EncounterData, structure.GetZone(node.ParentZoneId)!.ZoneData, galaxyProgress, structure.GameMode);
        loadManager.TryLoadSceneAsync(sceneDB.Battle!.Scene.RuntimePath!);
        node.Visit();
    }

    /// <summary>Tells the player that the galaxy has closed, and leads back to the menu. A battle would have no effect any more.</summary>
    void ShowGalaxyClosed() => closedModalFactory.Create(new()
    {
        title = Localize("panel_tournament_closed_title", Menu),
        message = Localize("panel_tournament_closed_text", Menu),
        secondaryMessage = Localize("panel_tournament_closed_kept", Menu),
        confirm = Localize("panel_tournament_closed_button", Menu),
        actionConfirm = () =>
        {
            pendingMenu.SetFocus(panels.Play, new BasicActionResponse<TournamentEntranceConfiguration>(new()));
            loadManager.TryLoadSceneAsync(sceneDB.Menu!.Scene.RuntimePath!);
        },
    });

    /// <summary>Opens a screen in front of the map where the player can change the team.</summary>
    public void DiveToEquip()
    {
        // Without a selected node there are no opponents to list in the title.
        if (selectedEncounterNode is not { } node || activeEquipPanel != null) return;
        SetDive(true);
        // Each type of opposing alien yields one inline sprite tag, however many aliens share it:
        // types A, A and B give two tags. OfType also drops aliens without a type. The query runs
        // only when string.Concat reads it.
        var types = Preview(node).RightTeam.Aliens.Select(static alien => alien.Representation.AlienBase.AlienType).OfType<AlienTypeScriptable>().Distinct()
            .Select(type => $"<sprite name=\"{assetRetrievalService.LoadAssetFromWeakReference<Sprite>(type.AlienTypeImage)?.Name}\">");
        // EndDive is handed over as the closing callback and undoes what this method does.
        activeEquipPanel = equipPanelFactory.Create($"{GetBattleTitle(node)} {string.Concat(types)}", EndDive);
        activeEquipPanel.SetActive(true);
    }

    protected override void Initialized()
    {
        // Each subscription here has its counterpart in Destroyed. Without that, the queue, the
        // tracker and the signal bus would go on calling a destroyed panel.
        actionQueue.OnWillStartExecution += BeginActions;
        actionQueue.OnFinishedExecution += UpdateActions;
        tracker.CurrentRequirement.OnValueChanged += UpdateBattleButton;
        signalBus.Subscribe<NodeCompletedSignal>(NodeCompleted);
    }

    /// <summary>Updates the remaining time of the circus every second.</summary>
    protected override void Frame()
    {
        // Zones outside the circus show no countdown, so they stop here. Unscaled time keeps the
        // countdown going when the game's time is slowed or paused.
        if (!isCircus || World.Time.UnscaledNow < nextSecond) return;
        nextSecond = World.Time.UnscaledNow + 1;
        UpdateProgress();
    }

    protected override void Destroyed()
    {
        actionQueue.OnWillStartExecution -= BeginActions;
        actionQueue.OnFinishedExecution -= UpdateActions;
        tracker.CurrentRequirement.OnValueChanged -= UpdateBattleButton;
        signalBus.Unsubscribe<NodeCompletedSignal>(NodeCompleted);
    }

    void EndDive()
    {
        // The team may have changed on the other screen, and the button depends on whether one is
        // equipped.
        UpdateBattleButton();
        // Only the player's side is drawn again, from a new preview, because the opponents can't
        // be changed on the team screen. The selection may be gone by now, and then there is
        // nothing to redraw.
        if (selectedEncounterNode is { } node) ShowTeam(leftSideCharacters, Preview(node).LeftTeam.Aliens, BadgeOf);
        SetDive(false);
        activeEquipPanel?.SetActive(false);
        // Must be cleared, or DiveToEquip would refuse to open the screen again.
        activeEquipPanel = null;
    }

    void SetRaised(bool setTo)
    {
        // FocusOnEncounter also calls this when the player goes straight from one node to another.
        // The panel is then already raised, and the dispatchers must not fire again.
        if (focusPanelRaised == setTo) return;
        focusPanelRaised = setTo;
        PanelAnimator.SetBool(IsFocusedParameter, setTo);
        (setTo ? DispatcherFocusPanelIn : DispatcherFocusPanelOut).IfAlive()?.Dispatch();
    }

    void SetDive(bool setTo)
    {
        PanelAnimator.SetBool(IsHiddenParameter, setTo);
        // The panel stays in place behind the team screen, so its own buttons must stop taking
        // input until EndDive.
        interactionGroup.BlocksRaycasts = interactionGroup.Interactable = !setTo;
    }

    /// <summary>Returns the battle as it would be now, for display only.</summary>
    IEncounterInstance Preview(VellMapNodeEncounter node)
    {
        var structure = mapStructureProvider.Value;
        return encounterFactory.Create(structure.GetZone(node.ParentZoneId)!.ZoneData, node.EncounterData, galaxyProgress, structure.GameMode);
    }

    string GetBattleTitle(VellMapNodeEncounter node) =>
        Localize("panel_progressionmap_against", Menu).Replace("[#number]", node.NodeIndex.ToString(CultureInfo.InvariantCulture));

    string GalaxyName => Localize(mapStructureProvider.Value.GetGalaxy().LocalizedId, Content);
    /// <summary>
    /// A battle needs at least one equipped character and one equipped alien.
    /// </summary>
    bool HasTeam => inventory.AnyCharacterEquipped() && inventory.AnyAlienEquipped();

    /// <summary>The tutorial may require a particular battle, or something other than a battle. Its current demand is called a beg.</summary>
    void UpdateBattleButton()
    {
        var requiredBattle = tracker.GetActiveBeg<TutorialBegCompleteWorldMapEncounter>();
        // An idle beg counts as no demand, just like having no requirement.
        bool isUnrestricted = tracker.CurrentRequirement.Current == null || tracker.GetActiveBeg<TutorialBegIdleBeg>() != null;
        // If battle 7 is required, selecting node 7 allows the fight and node 8 doesn't. If the
        // tutorial demands something other than a battle, requiredBattle is null and no node is
        // allowed.
        bool isAllowed = isUnrestricted || requiredBattle != null && requiredBattle.NodeId == selectedEncounterNode?.Id;
        battleButton.Interactable = isAllowed && HasTeam;
        // The highlight waits until the button can really be pressed, so it stays off while
        // another node is selected or the team is incomplete.
        battleHighlight.SetActive(requiredBattle != null && battleButton.Interactable);
        // While a particular battle is required, the way to the team screen is taken away.
        equipButton.Object.SetActive(requiredBattle == null);
        equipHighlight.SetActive(!HasTeam);
    }

    /// <summary>
    /// Hides the distance to the next reward until the map has shown the latest victories. Before that, a reward that was
    /// already won would still count as the next one.
    /// </summary>
    void BeginActions()
    {
        // The order matters: UpdateActions may set the alpha to 1, and the next line overrides
        // that. The progress and the tips are still refreshed.
        UpdateActions();
        breadcrumbCanvasGroup.Alpha = 0;
    }

    void UpdateActions()
    {
        UpdateProgress();
        // Must come before AreShown is read, because the tips and the distance to the reward
        // exclude each other. While tips are shown, the search through the zones is skipped.
        tips.Refresh();
        var next = tips.AreShown ? null : nextPrize.FindNext();
        breadcrumbCanvasGroup.Alpha = next == null ? 0 : 1;
        // The pattern fails on null, so the old text and picture stay in place, invisible at alpha
        // 0.
        if (next is not var (prize, battles)) return;
        // The number includes the battle that gives the prize: 1 means that the very next victory
        // brings it, 3 that two other unfinished battles come first.
        breadcrumbText.Text = Localize("panel_progressionmap_breadcrumb_ending", Menu).Replace("[#amount]", battles.ToString(CultureInfo.InvariantCulture));
        breadcrumbPicture.Sprite = assetRetrievalService.LoadAssetFromWeakReference<Sprite>(prize.SimpleWeakAsset);
    }

    void NodeCompleted(NodeCompletedSignal signal) => UpdateProgress();

    void UpdateProgress()
    {
        // Events can arrive before UpdateZoneHeader has set a zone, and there is nothing to count
        // then.
        if (shownZone is not { } zone) return;
        // The circus counts the nodes of all its zones, and shows the remaining time.
        IEnumerable<VellMapZone> countedZones = isCircus ? mapStructureProvider.Value.Zones : [zone];
        var nodes = countedZones.SelectMany(static countedZone => countedZone.Nodes).ToList();
        int wonCount = nodes.Count(static node => node.State == WorldMapNodeState.Complete);
        // With 3 of 12 nodes complete, this gives "3 / 12".
        string progress = string.Create(CultureInfo.InvariantCulture, $"{wonCount} / {nodes.Count}");
        // In the circus the galaxy's name already stands in the zone header, so the remaining time
        // takes its place here. Once that is null, the progress stands alone without the bullet.
        string? heading = isCircus ? FormatRemainingTime() : GalaxyName;
        progressText.Text = heading == null ? progress : $"{heading}  •  {progress}";
    }

    /// <summary>Null if the time of the circus is over. The player can still finish it then.</summary>
    string? FormatRemainingTime() =>
        heroModeManager.HasExpired ? null : localizationHelper.FormatExpiryTime(heroModeManager.GetHeroModeProgress().ExpireTime);

    string Localize(string key, string category) => localizationHelper.GetLocalizedString(key, category);

    /// <summary>
    /// A missing reference and one without a path both give null, without asking the retrieval
    /// service.
    /// </summary>
    Sprite? LoadPicture(IWeakAssetReference? asset) => asset is { HasAssetPath: true } ? assetRetrievalService.LoadAssetFromWeakReference<Sprite>(asset) : null;

    static WeakAssetReference? BadgeOf(AlienInstanceRecipe alien) => alien.Representation.AlienBase.GetArchetypeBadge(alien.Progress.ArchetypeId.Current!);

    /// <summary>
    /// The number of cards is fixed. With 5 cards and 3 aliens, the last two cards are hidden;
    /// aliens beyond the last card aren't shown.
    /// </summary>
    static void ShowTeam(ProgressionMapPanelCharacterComp[] cards, List<AlienInstanceRecipe> team, Func<AlienInstanceRecipe, WeakAssetReference?> pictureOf)
    {
        for (int i = 0; i < cards.Length; i++)
        {
            cards[i].Object.SetActive(i < team.Count);
            if (i < team.Count) cards[i].Configure(team[i], pictureOf(team[i]));
        }
    }
}
