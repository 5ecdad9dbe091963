/*
 * Shows one alien of the team as a row and reports a tap on it to the panel. The pool calls
 * Configure on spawning, which fills the row and creates its sprite and info, and CleanUp on
 * despawning, which gives them back. In between, the panel plays the row in and out with SetActive
 * and ShowChosen, and may change locks and highlight at any time. These calls and the button's own
 * state changes meet in UpdateFinger, which decides anew whether a finger points at the row.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>The button of an alien that can be chosen. It shows the alien, its entrance ability, and its advantage against the enemy.</summary>
public sealed class AlienSelectionPanelButton : VantrelInitializableBehaviour, ITierProvider, ILevelProvider, IAlienTypeProvider
{
    /// <summary>
    /// The template builds its state machine from these constants, so a renamed parameter or state
    /// stays the same for the animator and for the code that uses it.
    /// </summary>
    internal const string IsShownParameter = "Active", IsChosenParameter = "Chosen", RestingState = "AlienHere";
    const float PressedBrightness = .5f;

    /// <param name="opponent">The alien against which the button shows the advantage.</param>
    /// <param name="isForceLocked">Whether the alien can't be chosen because the player has to choose another one.</param>
    /// <param name="isForceSelected">Whether the player has to choose this alien.</param>
    /// <param name="hideBattleCry">Whether to hide the ability that the alien uses when it enters.</param>
    /// <param name="isSwap">Whether the chosen alien replaces another one. False before the battle.</param>
    public sealed record Config(
        AlienSelectionPanel alienSelectionPanel, AlienInstanceRecipe alienInstance, AlienInstanceRecipe? opponent, int index,
        Deferred onSelection, bool isForceLocked, bool isForceSelected, CameraDepthSorterCanvas depthSorter, bool hideBattleCry, bool isSwap);

    [Authored] public Label nameText = null!;
    [Authored] public ObservableButton button = null!;
    [Authored] public ButtonListener touches = null!;
    [Authored] internal IgnoreEarlyTaps earlyTapFilter = null!;
    [Authored] public UIRect highlightTransform = null!;
    [Authored] public UIRect spriteHolder = null!, infoHolder = null!;
    [Authored] public Image advantageImage = null!;
    [Authored] public Sprite advantageSprite = null!, disadvantageSprite = null!, neutralSprite = null!;
    [Authored] public CanvasGroup battleCryUI = null!;
    [Authored] public Image battleCrySprite = null!;
    [Authored] public Label battleCryTitle = null!, battleCryDescription = null!;

    /// <summary>Covers the alien that already fights.</summary>
    [Authored] public SceneObject fightingSign = null!;
    [Authored] public Animator _animator = null!;

    [Inject] readonly FillableSlotAvatarSprite.Factory spriteFactory = null!;
    [Inject] readonly SelectionButtonInfoAlien.Factory selectionButtonInfoFactory = null!;
    [Inject] readonly AbilityDescriptions abilityDescriptions = null!;
    [Inject] readonly VellCharacterBattleManager _characterBattleManager = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;

    FillableSlotAvatarSprite? activeSprite;
    SelectionButtonInfoAlien? activeInfo;
    CameraDepthSorterCanvas _depthSorter = null!;
    AlienSelectionPanel alienSelectionPanel = null!;
    Deferred onSelection = null!;
    PointyFinger? pointyFinger;
    int index;
    /// <summary>
    /// isHighlight and isShown are two of the conditions for the finger. looksIdle remembers the
    /// pressed look, so that repeated press or release events don't set the brightness again.
    /// </summary>
    bool isHighlight, looksIdle, isShown;
    Routine? pointRoutine;

    public event Action<int>? OnTierUpdate;
    public event Action<int>? OnLevelUpdate;
    public event Action<AlienTypeScriptable?>? OnTypeUpdate;

    public int CurrentTier { get; private set; }
    public int CurrentLevel { get; private set; }
    public AlienTypeScriptable? CurrentType { get; private set; }

    public void Configure(Config config)
    {
        Initialize();
        var alien = config.alienInstance;
        (index, onSelection, alienSelectionPanel, _depthSorter) = (config.index, config.onSelection, config.alienSelectionPanel, config.depthSorter);
        // Comes before the info is created, so the level, tier and type already belong to this
        // alien when the factory receives this button as its three providers.
        ShowAlien(alien);
        ShowAdvantage(alien, config.opponent);
        ShowBattleCry(alien, config.hideBattleCry);
        activeSprite = spriteFactory.Create(alien.Representation.AlienBase.HighResAsset.SpriteWeakAsset, spriteHolder, sizeByMinWidthOrHeight: true);
        activeInfo = selectionButtonInfoFactory.Create(this, this, this, infoHolder);
        // The row has its own type icon beside the name, so the info needs no second one.
        activeInfo.ShowsType = false;

        // LeftIndex counts only during a swap. Before the battle, no row is covered, whatever its
        // value.
        bool isFighting = config.isSwap && config.index == _characterBattleManager.LeftIndex;
        fightingSign.SetActive(isFighting);
        // During the battle, the player has opened the selection on purpose, so no tap can still be meant for a dialogue.
        earlyTapFilter.Enabled = !config.isSwap;
        // Has to follow the change of fightingSign, because UpdateForceLocked reads whether the
        // sign is active.
        UpdateForceLocked(config.isForceLocked);
        looksIdle = true;
        _animator.SetBool(IsChosenParameter, false);
        UpdateHighlight(config.isForceSelected);
    }

    /// <summary>
    /// Changes an animator parameter and not the object itself, so that a hidden row can still play
    /// its exit. True leads from AlienAway to AlienPopsIn, false from AlienHere to AlienFalls or
    /// AlienSwells.
    /// </summary>
    public void SetActive(bool active)
    {
        isShown = active;
        _animator.SetBool(IsShownParameter, active);
        UpdateFinger();
    }

    /// <summary>
    /// Two reasons can lock a row. If alien 0 fights and index 2 is forced in a swap, rows 0 and 1
    /// are locked and row 2 is free. If nothing is forced, row 0 is still locked by its sign.
    /// </summary>
    public void UpdateForceLocked(bool isLocked) => button.Interactable = !isLocked && !fightingSign.IsActive;

    /// <summary>Points a finger at the alien that has to be chosen, while it can be tapped.</summary>
    public void UpdateHighlight(bool highlight)
    {
        isHighlight = highlight;
        UpdateFinger();
    }

    /// <summary>
    /// The rows of a panel share one Deferred, and Choose ignores it once it is resolved, so
    /// tapping two rows quickly still yields one choice.
    /// </summary>
    public void SelectAlien() => alienSelectionPanel.Choose(index, onSelection);

    public void SelectionButtonPressed()
    {
        if (!looksIdle) return;
        looksIdle = false;
        SetBrightness(PressedBrightness);
    }

    public void SelectionButtonIdle()
    {
        if (looksIdle) return;
        looksIdle = true;
        SetBrightness(1);
    }

    /// <summary>Plays the exit animation of the chosen alien, which differs from that of the others.</summary>
    internal void ShowChosen()
    {
        // Must be set before the panel calls SetActive(false), since AlienSwells needs both
        // parameters. Clearing isShown here removes the finger at once, without waiting for this
        // row's turn to be hidden.
        _animator.SetBool(IsChosenParameter, true);
        isShown = false;
        UpdateFinger();
    }

    protected override void Initialized()
    {
        // SelectAlien reads index and onSelection at the time of the click, so this subscription
        // stays right when the pooled row is configured for another alien.
        button.OnClick += SelectAlien;
        button.CurrentInteractionState.OnValueChanged += UpdateFinger;
        button.SelectionState.OnValueChanged += UpdateFinger;
        touches.OnPressed += isPressed =>
        {
            // A release restores the brightness even if the button was locked during the press,
            // because IsUsable is checked only for pressing.
            if (isPressed && button.IsUsable) SelectionButtonPressed();
            else SelectionButtonIdle();
        };
    }

    void ShowAlien(AlienInstanceRecipe alien)
    {
        nameText.Text = alien.Representation.LocalizedName;
        (CurrentLevel, CurrentTier) = (alien.Progress.Level.Current, alien.Progress.StarTier.Current);
        CurrentType = alien.Representation.AlienBase.AlienType;
        // Raised after the three properties are set, so a handler that reads another of them
        // doesn't get the previous alien's value.
        OnLevelUpdate?.Invoke(CurrentLevel);
        OnTierUpdate?.Invoke(CurrentTier);
        OnTypeUpdate?.Invoke(CurrentType);
    }

    void ShowAdvantage(AlienInstanceRecipe alien, AlienInstanceRecipe? opponent)
    {
        advantageImage.Object.SetActive(opponent != null);
        if (opponent?.Representation.AlienBase.AlienType is not { } type) return;
        // Asked from this row's alien towards the enemy's type, so ADVANTAGE favours the alien
        // that can be chosen. Any relationship other than the two named here shows the neutral
        // icon.
        advantageImage.Sprite = alien.Representation.AlienBase.CheckRelationshopAgainstAlienTypeID(type.AlienTypeId) switch
        {
            AlienTypeRelationship.ADVANTAGE => advantageSprite,
            AlienTypeRelationship.DISADVANTAGE => disadvantageSprite,
            _ => neutralSprite,
        };
    }

    void ShowBattleCry(AlienInstanceRecipe alien, bool hide)
    {
        var cry = alien.Representation.AlienBase.GetTransformationAbilityForTier(alien.Progress.ArchetypeId.Current!);
        // Hides the area by its alpha alone. The texts are still filled when hide is true, and
        // without an ability the previous ones remain, invisible.
        battleCryUI.Alpha = hide || cry == null ? 0 : 1;
        if (cry == null) return;
        battleCrySprite.Sprite = cry.Visual;
        battleCryTitle.Text = abilityDescriptions.GetName(cry, alien);
        battleCryDescription.Text = abilityDescriptions.Describe(cry, alien);
    }

    void SetBrightness(float brightness)
    {
        activeSprite?.SetSpriteColor(new(brightness, brightness, brightness));
        activeInfo?.SetDarken(brightness);
    }

    void UpdateFinger()
    {
        // Besides a locked button, any selection state other than these two takes the finger away,
        // and it returns when the state does.
        bool canBeTapped = button.CurrentInteractionState.Current
            && button.SelectionState.Current is ObservableButtonSelectionState.Normal or ObservableButtonSelectionState.Highlighted;
        if (isHighlight && isShown && canBeTapped)
        {
            // This method runs on many state changes, so it must not start again while a finger
            // exists or Point is still waiting to create one.
            if (!pointyFinger.IsAlive() && pointRoutine is not { IsRunning: true }) StartRoutine(ref pointRoutine, Point());
            return;
        }
        // The routine is stopped too, or a Point that still waits for the resting state would
        // create a finger after this call.
        StopRoutine(pointRoutine);
        PointyFinger.End(ref pointyFinger);
    }

    /// <summary>Waits until the card has reached its place, then points a finger at it.</summary>
    IEnumerator Point()
    {
        while (!_animator.IsInState(RestingState)) yield return null;
        pointyFinger = pointyFingerFactory.Create(_depthSorter.Canvas.Camera!, highlightTransform);
    }

    /// <summary>
    /// Also runs for the template's row, which the panel despawns before it was ever configured, so
    /// the sprite and the info may be null here.
    /// </summary>
    void CleanUp()
    {
        activeSprite?.ReturnToPool();
        activeInfo?.ReturnToPool();
        (activeSprite, activeInfo) = (null, null);
        UpdateHighlight(false);
    }

    public sealed class Pool : MemoryPool<Config, AlienSelectionPanelButton>
    {
        protected override void Spawned(Config config, AlienSelectionPanelButton item) => item.Configure(config);
        protected override void Despawned(AlienSelectionPanelButton item) => item.CleanUp();
    }
}
