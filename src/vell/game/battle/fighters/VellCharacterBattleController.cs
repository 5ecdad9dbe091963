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
/// One alien on the battlefield: runs, strikes when the <see cref="Battlefield"/> lets it, walks home, and shows what happens to it.
/// Health belongs to the team. Positions are those along x in the container that all fighters share.
/// </summary>
public sealed partial class VellCharacterBattleController : VantrelInitializableBehaviour, IBattleObject
{
    const string HitTrigger = "Hit";
    const float radiusMax = 12, radiusBaseModify = 2, radiusBase = .5f;
    const float ShakeAtOnce = 100;

    /// <summary>So long a blow is seen to hurt.</summary>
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
    float shakeDelay = ShakeAtOnce;
    double lastHit = double.NegativeInfinity;

    /// <summary>For all that is only seen and heard of it; with what buffs made of the hit.</summary>
    public event Action<float>? OnHit;

    public event Action? OnDodge;

    /// <summary>Takes the place of another fighter.</summary>
    public event Action? OnSwapIn;

    public SkeletonAnimation SkeletalAnimation { get; set; } = null!;
    public SceneObject ArtContainer => artContainer;
    public BattleArtInfo BattleArtInfo { get; set; } = null!;
    public AlienStats Stats { get; set; } = null!;
    public IAlienRepresentation Representation { get; set; } = null!;

    /// <summary>What buffs add to this alien's numbers, in the order in which they came.</summary>
    public List<StatAugmentation> StatAugmentations { get; } = [];
    public LensManager<Lens> SilenceLensManager { get; } = new();
    public LensManager<FloatLens> PassiveEnergyModificationManager { get; } = new();
    public LensManager<Lens> ReflectingLensManager { get; } = new();

    /// <summary>Held while an opponent is about to strike: the fighter stays where it is.</summary>
    public LensManager<Lens> BeingAttackedManager { get; } = new();

    /// <summary>The sum of all requests; abilities charge by so much more of the time that passes.</summary>
    public IDiscernibleValue<float> PassiveEnergyModification => passiveEnergyModification;
    public IDiscernibleValue<bool> Silence => silence;

    /// <summary>Shots come back to those who fired them.</summary>
    public IDiscernibleValue<bool> Reflecting => reflecting;

    /// <summary>Set once, right after the fighter was made.</summary>
    public Side Side
    {
        get => side;
        set
        {
            bool isLeft = value == Side.Left;
            (side, otherSide) = (value, value.Opposite());
            direction = isLeft ? 1 : -1;
            var scale = Transform.LocalScale;
            artContainer.Transform.LocalScale = new(MathF.Abs(scale.X) * direction, scale.Y, scale.Z);
            moveSpeed = isLeft ? gameSettings.MoveForwardSpeed : gameSettings.EnemyMoveForwardSpeed;
            returnSpeed = isLeft ? gameSettings.MoveBackSpeed : gameSettings.EnemyMoveBackSpeed;
        }
    }

    public Side OtherSide => otherSide;

    /// <summary>How much room a camera should give the figure.</summary>
    public float CameraRadius
    {
        get
        {
            var (min, max) = SkeletalAnimation.Bounds;
            return MathF.Min(radiusBase + BattleArtInfo.CameraRadiusOverrideMultiplier * (max.Y - min.Y) / radiusBaseModify, radiusMax);
        }
    }

    /// <summary>The sum of live requests changes at once, and again when the lens is finished.</summary>
    public FloatLens RequestEnergyModificationLens(float amount)
    {
        var lens = PassiveEnergyModificationManager.CreateLens();
        lens.Value = amount;
        SumEnergyModifications();
        lens.Always(SumEnergyModifications);
        return lens;
    }

    public VellNumberContext GetContextAndPosition() => new(Transform.Parent, Transform.LocalPosition);

    /// <summary>Struck a moment ago, or about to be: nobody else may stand here before that has been seen.</summary>
    public bool IsReeling => World.Time.Now - lastHit < ReelTime || combatSystem.IsBlowUnderWayTo(side);

    /// <summary>Stands at home and does nothing.</summary>
    public bool IsAtRest => IsIdle && SkeletalAnimation.Player.CurrentName == IdleAnimation;

    /// <summary>Feedback only; the damage is already counted.</summary>
    /// <param name="modifier">What buffs made of the hit: above 1 it grew, below it shrank.</param>
    public void WasHit(int damage, bool animate, float modifier = 1)
    {
        Initialize();
        BattleArtInfo.CritAnimator?.SetTrigger(HitTrigger);
        numberDisplay.CreateDamageNumber(damage, modifier, VellTextDisplayType.DamageSelf);
        var constants = gameConstants.CombatConstantsScriptable;
        lastHit = World.Time.Now;
        remainingShakeTime = MathF.Min(remainingShakeTime + constants.HitShakeTimeIncrease, constants.HitShakeMaxTime);
        OnHit?.Invoke(modifier);
        if (!animate || BattleArtInfo.AnimationNameHit is not [var hit, ..]) return;
        SkeletalAnimation.Player.Play(hit, loop: false);
        SkeletalAnimation.Player.Queue(IdleAnimation, loop: true);
    }

    /// <summary>A blow did nothing to it.</summary>
    public void ShowDodge()
    {
        DisplayText(texts.GetLocalizedString("health_number_message_dodge", "combat"), 0, Palette.PaleLilac, Palette.PaleLilac.WithAlpha(0));
        OnDodge?.Invoke();
    }

    public void WasHealed(int amount)
    {
        Initialize();
        numberDisplay.CreateDamageNumber(amount, 1, VellTextDisplayType.HealSelf);
    }

    public void DisplayText(string text, float normalizedSize, Color color, Color tintColor)
    {
        Initialize();
        numberDisplay.CreateText(text, normalizedSize, color, tintColor, null, null, VellTextDisplayType.BuffSelf);
    }

    /// <summary>In front of the opponent until the walk home.</summary>
    public void BringSortingLayerToFront() => SkeletalAnimation.SortingOrder = 1;

    /// <summary>Ends when the animation is through its first pass, another one has taken its place or the fighter has left.</summary>
    /// <param name="lockAnimation">Nothing else is played after this.</param>
    public IEnumerator DoAnimation(string animationString, float speed, bool loops, bool lockAnimation)
    {
        if (isAnimationLocked) yield break;
        isAnimationLocked = lockAnimation;
        foreach (var augmentation in StatAugmentations)
        {
            // Only whole multiples count. A slowed fighter keeps its pace: at zero its animation would never end.
            if (augmentation.Stat == VellBuffCombatStatAugmentor.Stat.AttackSpeed) speed *= MathF.Max(1, MathF.Truncate(augmentation.Value));
        }
        var entry = Play(animationString, loops, speed);
        while (IsActiveAndEnabled && SkeletalAnimation.Player.CurrentName == animationString && !entry.IsComplete) yield return null;
    }

    public IEnumerator PlayIntro()
    {
        // The home is where the fighter stands now; walking there must not begin from somewhere else.
        Initialize();
        yield return ReturnToNeutral(1, moveSpeed, new Deferred());
        if (BattleArtInfo.AnimationNameIntro is not [var intro, ..]) yield break;
        state = BattleState.Intro;
        yield return DoAnimation(intro, 1, loops: false, lockAnimation: false);
    }

    /// <summary>The pose stays for the rest of the battle.</summary>
    public IEnumerator Win()
    {
        GiveUpAttack();
        state = BattleState.Inactive;
        return Pose(BattleArtInfo.AnimationNameWin, BattleArtInfo.WinClip, BattleArtInfo.AnimationNameWinIdle, lockAnimation: true);
    }

    public IEnumerator Lose()
    {
        GiveUpAttack();
        state = BattleState.Inactive;
        return Pose(BattleArtInfo.AnimationNameLose, BattleArtInfo.LoseClip, BattleArtInfo.AnimationNameLoseIdle, lockAnimation: false);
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
        SkeletalAnimation.Player.Completed += HandleAnimationEvent;
    }

    protected override void LateFrame() => Shake();

    string IdleAnimation => BattleArtInfo.AnimationNameIdle[0];

    IEnumerator Pose(IReadOnlyList<string> animations, AudioClip? clip, string idleAfterwards, bool lockAnimation)
    {
        if (animations is not [{ Length: > 0 } animation, ..]) yield break;
        if (clip != null) audioPlayer?.PlayVaried(clip, CVXAudioClipType.Gameplay, FighterVoice.Volume, FighterVoice.CallVariation);
        yield return DoAnimation(animation, 1, loops: false, lockAnimation);
        if (idleAfterwards.Length > 0) SkeletalAnimation.Player.Queue(idleAfterwards, loop: true);
    }

    SkeletonEntry Play(string animation, bool loop, float speed = 1)
    {
        SkeletalAnimation.Player.TimeScale = speed;
        return SkeletalAnimation.Player.Play(animation, loop);
    }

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

        /// <summary>Who asks for it puts it into its place and sets its side.</summary>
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
