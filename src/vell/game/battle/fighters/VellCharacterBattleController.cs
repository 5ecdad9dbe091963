using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
using Vell.Game.Services;
using StatAugmentation = Vell.Game.Battle.VellBuffCombatStatAugmentor.StatAugmentation;

namespace Vell.Game.Battle;

/// <summary>
/// One alien on the battlefield. It runs to the opponent, strikes when the <see cref="Battlefield"/> lets it, walks home, and shows what happens
/// to it. Health belongs to the team. Positions are x coordinates in the container that all fighters share.
/// </summary>
public sealed partial class VellCharacterBattleController : VantrelInitializableBehaviour, IBattleObject
{
    const string HitTrigger = "Hit";

    /// <summary>The radius for the camera grows from the base with the figure's height, up to the maximum.</summary>
    const float radiusMax = 12, radiusBaseModify = 2, radiusBase = .5f;

    /// <summary>More seconds than there can be between two jolts of a shake, so that the first jolt follows at once.</summary>
    const float ShakeAtOnce = 100;

    /// <summary>For how many seconds a fighter reels from a blow.</summary>
    internal const float ReelTime = .5f;

    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly MatchSoundManager matchSoundManager = null!;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;
    [InjectOptional] readonly AudioPlayer? audioPlayer;
    [Inject] readonly VellGameSettings gameSettings = null!;
    [Inject] readonly LocalizationHelper texts = null!;
    [Inject] readonly VellNumberDisplay.Factory numberDisplayFactory = null!;

    [Authored] internal SceneObject artContainer = null!;
    readonly DiscernibleStruct<float> passiveEnergyModification = new();
    readonly DiscernibleStruct<bool> silence = new();
    readonly DiscernibleStruct<bool> reflecting = new();
    VellNumberDisplay numberDisplay = null!;
    Side side, otherSide;
    bool isAnimationLocked;
    float remainingShakeTime;

    /// <summary>The seconds since the last jolt of the current shake.</summary>
    float shakeDelay = ShakeAtOnce;
    double lastHitTime = double.NegativeInfinity;

    /// <summary>Raised at every hit, for pictures and sounds only. The argument is the factor by which buffs have changed the damage.</summary>
    public event Action<float>? OnHit;

    public event Action? OnDodge;

    /// <summary>Raised when the fighter takes the place of another one and has to run in.</summary>
    public event Action? OnSwapIn;

    public SkeletonAnimation SkeletalAnimation { get; set; } = null!;
    public SceneObject ArtContainer => artContainer;
    public BattleArtInfo BattleArtInfo { get; set; } = null!;
    public AlienStats Stats { get; set; } = null!;
    public IAlienRepresentation Representation { get; set; } = null!;

    /// <summary>The changes that buffs make to this alien's numbers, in the order in which they were added.</summary>
    public List<StatAugmentation> StatAugmentations { get; } = [];
    public LensManager<Lens> SilenceLensManager { get; } = new();
    public LensManager<FloatLens> PassiveEnergyModificationManager { get; } = new();
    public LensManager<Lens> ReflectingLensManager { get; } = new();

    /// <summary>Holds a lens while an opponent strikes or is about to. The fighter stays where it is in the meantime.</summary>
    public LensManager<Lens> BeingAttackedManager { get; } = new();

    /// <summary>
    /// The sum of all requested modifications. The enemy's abilities charge faster by this factor (0.5 is 50% faster); the player's gain this
    /// many points per second.
    /// </summary>
    public IDiscernibleValue<float> PassiveEnergyModification => passiveEnergyModification;
    public IDiscernibleValue<bool> Silence => silence;

    /// <summary>Whether shots are sent back to the side that fired them.</summary>
    public IDiscernibleValue<bool> Reflecting => reflecting;

    /// <summary>Must be set once, right after the fighter was created.</summary>
    public Side Side
    {
        get => side;
        set
        {
            bool isLeft = value == Side.Left;
            (side, otherSide) = (value, value.Opposite());
            direction = isLeft ? 1 : -1;
            // The fighter itself has a scale of 1, so this only mirrors the figures of the right side.
            var scale = Transform.LocalScale;
            artContainer.Transform.LocalScale = new(MathF.Abs(scale.X) * direction, scale.Y, scale.Z);
            moveSpeed = isLeft ? gameSettings.MoveForwardSpeed : gameSettings.EnemyMoveForwardSpeed;
            returnSpeed = isLeft ? gameSettings.MoveBackSpeed : gameSettings.EnemyMoveBackSpeed;
        }
    }

    public Side OtherSide => otherSide;

    /// <summary>The radius around the figure that a camera should keep in view.</summary>
    public float CameraRadius
    {
        get
        {
            var (min, max) = SkeletalAnimation.Bounds;
            return MathF.Min(radiusBase + BattleArtInfo.CameraRadiusOverrideMultiplier * (max.Y - min.Y) / radiusBaseModify, radiusMax);
        }
    }

    /// <summary>Adds the amount to <see cref="PassiveEnergyModification"/> until the returned lens finishes.</summary>
    public FloatLens RequestEnergyModificationLens(float amount)
    {
        var lens = PassiveEnergyModificationManager.CreateLens();
        lens.Value = amount;
        SumEnergyModifications();
        lens.Always(SumEnergyModifications);
        return lens;
    }

    public VellNumberContext GetContextAndPosition() => new(Transform.Parent, Transform.LocalPosition);

    /// <summary>
    /// Whether the fighter was hit a moment ago, or a blow is on its way. It must not be swapped for another one before the player has seen the
    /// hit.
    /// </summary>
    public bool IsReeling => World.Time.Now - lastHitTime < ReelTime || combatSystem.IsBlowUnderWayTo(side);

    /// <summary>Whether the fighter stands at home and does nothing.</summary>
    public bool IsAtRest => IsIdle && SkeletalAnimation.Playback.CurrentName == IdleAnimation;

    /// <summary>Shows a hit. The damage has already been subtracted.</summary>
    /// <param name="modifier">The factor by which buffs have changed the damage.</param>
    public void WasHit(int damage, bool animate, float modifier = 1)
    {
        Initialize();
        BattleArtInfo.CritAnimator?.SetTrigger(HitTrigger);
        numberDisplay.CreateDamageNumber(damage, modifier, VellTextDisplayType.DamageSelf);
        var constants = gameConstants.CombatConstantsScriptable;
        lastHitTime = World.Time.Now;
        remainingShakeTime = MathF.Min(remainingShakeTime + constants.HitShakeTimeIncrease, constants.HitShakeMaxTime);
        OnHit?.Invoke(modifier);
        if (!animate || BattleArtInfo.AnimationNameHit is not [var hit, ..]) return;
        SkeletalAnimation.Playback.Play(hit, loop: false);
        SkeletalAnimation.Playback.Queue(IdleAnimation, loop: true);
    }

    /// <summary>Shows that a hit did no damage.</summary>
    public void ShowDodge()
    {
        DisplayText(texts.GetLocalizedString("health_number_message_dodge", "combat"), normalizedSize: 0, Palette.PaleLilac, tintColor: Palette.PaleLilac.WithAlpha(0));
        OnDodge?.Invoke();
    }

    /// <summary>Shows that the fighter was healed. The health has already been added.</summary>
    public void WasHealed(int amount)
    {
        Initialize();
        numberDisplay.CreateDamageNumber(amount, modifier: 1, VellTextDisplayType.HealSelf);
    }

    /// <param name="normalizedSize">From 0 for the smallest text to 1 for the largest.</param>
    public void DisplayText(string text, float normalizedSize, Color color, Color tintColor)
    {
        Initialize();
        numberDisplay.CreateText(text, normalizedSize, color, tintColor, material: null, tintMaterial: null, VellTextDisplayType.BuffSelf);
    }

    /// <summary>Draws the fighter in front of the opponent until it walks home.</summary>
    public void BringSortingLayerToFront() => SkeletalAnimation.SortingOrder = 1;

    /// <summary>
    /// Plays an animation. The coroutine ends when its first pass is complete, when another animation has replaced it, or when the fighter has
    /// left.
    /// </summary>
    /// <param name="lockAnimation">Whether further calls are ignored.</param>
    public IEnumerator DoAnimation(string animationString, float speed, bool loops, bool lockAnimation)
    {
        if (isAnimationLocked) yield break;
        isAnimationLocked = lockAnimation;
        foreach (var augmentation in StatAugmentations)
        {
            // Only whole factors count, and a slowed fighter keeps its normal speed: at speed 0, the animation would never end.
            if (augmentation.Stat == VellBuffCombatStatAugmentor.Stat.AttackSpeed) speed *= MathF.Max(1, MathF.Truncate(augmentation.Value));
        }
        var entry = Play(animationString, loops, speed);
        while (IsActiveAndEnabled && SkeletalAnimation.Playback.CurrentName == animationString && !entry.IsComplete) yield return null;
    }

    public IEnumerator PlayIntro()
    {
        // Stores the current position as the fighter's home. That must happen before the fighter moves.
        Initialize();
        // The fighter already stands there, so this only makes it idle.
        yield return ReturnToNeutral(animationSpeed: 1, moveSpeed, new Deferred());
        if (BattleArtInfo.AnimationNameIntro is not [var intro, ..]) yield break;
        state = BattleState.Intro;
        yield return DoAnimation(intro, speed: 1, loops: false, lockAnimation: false);
    }

    /// <summary>Plays the winning pose, which stays for the rest of the battle.</summary>
    public IEnumerator Win()
    {
        GiveUpAttack();
        state = BattleState.Inactive;
        return PlayPose(BattleArtInfo.AnimationNameWin, BattleArtInfo.WinClip, BattleArtInfo.AnimationNameWinIdle, lockAnimation: true);
    }

    public IEnumerator Lose()
    {
        GiveUpAttack();
        state = BattleState.Inactive;
        return PlayPose(BattleArtInfo.AnimationNameLose, BattleArtInfo.LoseClip, BattleArtInfo.AnimationNameLoseIdle, lockAnimation: false);
    }

    protected override void Initialized()
    {
        ReflectingLensManager.OnLensesChanged += () => reflecting.UpdateValue(ReflectingLensManager.AnyLensesExist());
        SilenceLensManager.OnLensesChanged += () => silence.UpdateValue(SilenceLensManager.AnyLensesExist());
        reflecting.UpdateValue(ReflectingLensManager.AnyLensesExist());
        silence.UpdateValue(SilenceLensManager.AnyLensesExist());
        state = BattleState.Intro;
        numberDisplay = numberDisplayFactory.Create(this);
        if (BattleArtInfo.AnimationNameIntro is [{ Length: > 0 } intro, ..]) Play(intro, loop: false);
        neutralPosition = Transform.LocalPosition;
        SkeletalAnimation.Playback.Completed += HandleAnimationEvent;
    }

    protected override void LateFrame() => Shake();

    string IdleAnimation => BattleArtInfo.AnimationNameIdle[0];

    IEnumerator PlayPose(IReadOnlyList<string> animations, AudioClip? clip, string idleAfterwards, bool lockAnimation)
    {
        if (animations is not [{ Length: > 0 } animation, ..]) yield break;
        if (clip != null) audioPlayer?.PlayVaried(clip, CVXAudioClipType.Gameplay, FighterVoice.Volume, FighterVoice.CallVariation);
        yield return DoAnimation(animation, speed: 1, loops: false, lockAnimation);
        if (idleAfterwards.Length > 0) SkeletalAnimation.Playback.Queue(idleAfterwards, loop: true);
    }

    SkeletonEntry Play(string animation, bool loop, float speed = 1)
    {
        SkeletalAnimation.Playback.TimeScale = speed;
        return SkeletalAnimation.Playback.Play(animation, loop);
    }

    /// <summary>Called when an animation has completed.</summary>
    void HandleAnimationEvent(string animation)
    {
        if (state == BattleState.Intro) StandIdle();
    }

    void SumEnergyModifications() =>
        passiveEnergyModification.UpdateValue(PassiveEnergyModificationManager.SumLensValues(static lens => lens.Value));

    void Shake()
    {
        if (remainingShakeTime <= 0)
        {
            (remainingShakeTime, shakeDelay) = (0, ShakeAtOnce);
            artContainer.Transform.LocalPosition = default;
            return;
        }
        var constants = gameConstants.CombatConstantsScriptable;
        remainingShakeTime -= World.Time.Delta;
        shakeDelay += World.Time.Delta;
        if (shakeDelay <= constants.DelayBetweenShake) return;
        artContainer.Transform.LocalPosition = new(World.Random.Range(-constants.ShakeIntensity, constants.ShakeIntensity), 0, 0);
        shakeDelay = 0;
    }

    public sealed class Factory(Instantiator instantiator, IAssetRetrievalService assetRetrievalService)
    {
        const string TemplatePath = "Prefabs/Halvik/Combat/BattleCharacter";

        /// <summary>The caller places the fighter and sets its side.</summary>
        public VellCharacterBattleController Create(AlienInstanceRecipe recipe)
        {
            var fighter = instantiator.Copy<VellCharacterBattleController>(TemplatePath);
            var modelTemplate = assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(recipe.Representation.AlienBase.ModelAsset)!;
            var model = instantiator.Copy(modelTemplate, fighter.artContainer.Transform);
            fighter.SkeletalAnimation = model.GetInChildren<SkeletonAnimation>(includeInactive: true)!;
            fighter.BattleArtInfo = model.GetInChildren<BattleArtInfo>(includeInactive: true)!;
            (fighter.Stats, fighter.Representation) = (recipe.Stats, recipe.Representation);
            return fighter;
        }
    }
}
