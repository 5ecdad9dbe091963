using System.Collections;
using Kestra.Vantrel.Util;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

/// <summary>
/// Shows a crystal in a ring of possible prizes. A tap makes the ring spin and the crystal crack. When the ring has slowed down, the crystal bursts.
/// Another tap speeds everything up. The screens that follow show the actual prizes.
/// </summary>
public sealed class UnlockPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/UnlockPanel", SpinTrigger = "End", BurstTrigger = "Clear";

    /// <summary>How many times faster than usual the ring spins at first, and by how much this factor decreases per second.</summary>
    const float FastestSpin = 9, SpinLoss = 2;
    const float ExitSpeed = .4f;

    public enum UnlockPanelState { IDLE, ANIMATING }

    [Authored] public CameraDepthSorterCanvas depthHandler = null!;
    [Authored] public UIRect CrystalAvatarArea = null!;
    [Authored] public Label nameText = null!;

    /// <summary>Animates everything except the crystal and the spinning of the ring.</summary>
    [Authored] public Animator stageAnimator = null!;
    [Authored] public Animator rouletteBG = null!;
    [Authored] public UIRect previewHolder = null!;

    /// <summary>The number of prizes in the ring.</summary>
    [Authored] public int icons = 8;

    /// <summary>How long the flying shards are shown, in seconds.</summary>
    [Authored] public float burstTime = .5f;
    [Authored] public AudioClip? spinSoundClip, unlockStinger, crystalShatter;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly SelectableElementAssetService elementAssetService = null!;
    [Inject] readonly UnlockPanelRewardPreviewComp.Factory previewFactory = null!;
    [Inject] readonly RewardManager rewardManager = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly UISoundManager uiSoundManager = null!;

    readonly List<UnlockPanelRewardPreviewComp> previews = [];
    FillableSlotAvatarTemplate? currentAvatar;
    UnlockPanelState state;
    float animationSpeed;

    public void AdvancePanel()
    {
        if (state == UnlockPanelState.ANIMATING) SpeedUp();
        state = UnlockPanelState.ANIMATING;
    }

    public void SetAnimationSpeed(float speed)
    {
        animationSpeed = rouletteBG.Speed = speed;
        foreach (var preview in previews) preview.animator.Speed = speed;
    }

    protected override void OnBeginExit()
    {
        base.OnBeginExit();
        // Leaves slowly, so that the screen stays white until the next one is there.
        PanelAnimator.Speed = ExitSpeed;
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        currentAvatar?.ReturnToPool();
        currentAvatar = null;
        foreach (var preview in previews) preview.ReturnToPool();
        previews.Clear();
        pool.Release(this);
    }

    void SetupAnimation(SelectableLootWrapper forElement, CollectedRewards content)
    {
        nameText.Text = forElement.LocalizedName;
        currentAvatar = elementAssetService.CreateLootAvatar(forElement.LootInstance.LootBase, CrystalAvatarArea, depthHandler);
        stageAnimator.Restart();
        FillRing(forElement.LootInstance, content);
        SetAnimationSpeed(0);
        StartRoutine(Unlock());
    }

    /// <summary>
    /// Fills the ring with the actual prizes and with other possible ones, and repeats them if there are too few. The other prizes, their levels and
    /// their star tiers are drawn by their chances. Fixed rewards aren't shown, so that they remain a surprise.
    /// </summary>
    void FillRing(ILootInstance crystal, CollectedRewards content)
    {
        // The features are prizes: first all possible ones, then those that the ring shows.
        var possibleFeatures = rewardManager.GetLootRewardsLoadout(crystal.FixedRewards, crystal.LotteryRewards);
        var actualPrizes = content.GetLevelsAndTiers();
        var featureList = possibleFeatures.Keys.OrderByDescending(actualPrizes.ContainsKey).ThenByDescending(prize => Draw(possibleFeatures[prize].Sum(ChanceOf)))
            .Take(icons).OrderBy(_ => World.Random.Value).ToList();
        for (int i = 0; i < icons && featureList.Count > 0; i++)
        {
            var prize = featureList[i % featureList.Count];
            if (i >= featureList.Count || !actualPrizes.TryGetValue(prize, out var levelAndTier))
            {
                var reward = possibleFeatures[prize].MaxBy(reward => Draw(ChanceOf(reward)))!;
                // Crystals inside a crystal have neither a level nor a star tier.
                reward.TryResolve(out int level, optional: true);
                reward.TryResolve(out SelectableStarTier? tier, optional: true);
                levelAndTier = (level, tier?.Tier ?? 0);
            }
            var preview = previewFactory.Create(previewHolder);
            preview.cards.Configure(prize, levelAndTier.Level, levelAndTier.Tier);
            preview.cards.Object.SetActive(featureList.Count > 1);
            preview.secret.SetActive(featureList.Count == 1);
            preview.animator.Play(UnlockPanelRewardPreviewComp.RotatingState, normalizedTime: i / (float)icons);
            previews.Add(preview);
        }

        // The chance of a lottery reward is divided among all items that it may grant.
        float ChanceOf(ILotteryReward reward) => reward.PercentChance / possibleFeatures.Values.Count(rewards => rewards.Contains(reward));

        // A weighted random value: the probability that an entry has the highest one is proportional to its chance.
        float Draw(float chance) => MathF.Log(World.Random.Value) / chance;
    }

    IEnumerator Unlock()
    {
        while (!IsFullyActive || !currentAvatar!.FullyLoaded) yield return null;
        // Ignores taps during the entrance: the player wanted to see the panel sooner, not to skip it.
        state = UnlockPanelState.IDLE;
        LensConfig?.SetActive(false);
        audioPlayer.PlayClip(unlockStinger, CVXAudioClipType.Stinger, volume: 1);
        while (state == UnlockPanelState.IDLE) yield return null;

        audioPlayer.PlayClip(spinSoundClip, CVXAudioClipType.Menu, volume: 1);
        stageAnimator.SetTrigger(SpinTrigger);
        var crystal = currentAvatar.Comp.Current;
        var crystalAnimator = crystal?.Get<Animator>();
        if (crystal?.Get<CrystalArt>() is { } art) art.OnCrack += PlayCrack;
        crystalAnimator?.SetTrigger(CrystalArt.OpenTrigger);
        for (SetAnimationSpeed(FastestSpin); animationSpeed > 1;)
        {
            if (crystalAnimator != null) crystalAnimator.Speed = speedMultiplier;
            yield return null;
            SetAnimationSpeed(MathF.Max(1, animationSpeed - World.Time.Delta * speedMultiplier * SpinLoss));
        }
        stageAnimator.SetTrigger(BurstTrigger);
        audioPlayer.PlayClip(crystalShatter, CVXAudioClipType.Menu, volume: 1);
        yield return RunFor(burstTime);
        TapPanel();
    }

    /// <summary>Alternates between two sounds.</summary>
    /// <param name="crack">Between 1 and 3, or 4 when the crystal bursts, which has a sound of its own.</param>
    void PlayCrack(int crack)
    {
        if (crack <= 3) uiSoundManager.PlayMenuSound(UISoundManager.MenuAudio.LootChestOpenMetal1 + crack % 2);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<UnlockPanel>(instantiator, pool, poolRoot, Template, madeInAdvance: 0)
    {
        /// <param name="content">The actual contents of the crystal.</param>
        public UnlockPanel Create(SelectableLootWrapper crystal, CollectedRewards content)
        {
            var panel = Claim();
            panel.Transform.SetParent(null);
            panel.SetupAnimation(crystal, content);
            return panel;
        }
    }
}
