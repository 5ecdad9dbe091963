using System.Collections;
using Kestra.Vantrel.Util;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

/// <summary>
/// A crystal in a ring of what may be in it. A tap sets the ring spinning and lets the crystal crack; when the ring has slowed down, the
/// crystal bursts. Another tap speeds everything up. Which of them was in it is shown by the screens that follow.
/// </summary>
public sealed class UnlockPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/UnlockPanel", Ends = "End", Clears = "Clear";

    /// <summary>How much faster than usual the ring spins at first, and how much of that it loses in a second.</summary>
    const float FastestSpin = 9, SpinLoss = 2;
    const float ExitSpeed = .4f;

    public enum UnlockPanelState { IDLE, ANIMATING }

    [Authored] public CameraDepthSorterCanvas depthHandler = null!;
    [Authored] public UIRect CrystalAvatarArea = null!;
    [Authored] public Label nameText = null!;

    /// <summary>Everything but the ring and the crystal.</summary>
    [Authored] public Animator stageAnimator = null!;
    [Authored] public Animator rouletteBG = null!;
    [Authored] public UIRect previewHolder = null!;

    /// <summary>How many prizes the ring has.</summary>
    [Authored] public int icons = 8;

    /// <summary>Seconds to see the shards fly.</summary>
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
        // It stays white until the next screen is there.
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
    /// What comes out among what else may be in the crystal, as often as there is room. Both what is there and the way in which it may come are
    /// drawn by their chances. What is certain to come remains a surprise.
    /// </summary>
    void FillRing(ILootInstance loot, CollectedRewards content)
    {
        var possibleFeatures = rewardManager.GetLootRewardsLoadout(loot.FixedRewards, loot.LotteryRewards);
        var drawn = content.GetLevelsAndTiers();
        var featureList = possibleFeatures.Keys.OrderByDescending(drawn.ContainsKey).ThenByDescending(feature => Draw(possibleFeatures[feature].Sum(ChanceOf)))
            .Take(icons).OrderBy(_ => World.Random.Value).ToList();
        for (int i = 0; i < icons && featureList.Count > 0; i++)
        {
            var feature = featureList[i % featureList.Count];
            if (i >= featureList.Count || !drawn.TryGetValue(feature, out var shown))
            {
                var way = possibleFeatures[feature].MaxBy(way => Draw(ChanceOf(way)))!;
                // Crystals in crystals have neither.
                way.TryResolve(out int level, optional: true);
                way.TryResolve(out SelectableStarTier? tier, optional: true);
                shown = (level, tier?.Tier ?? 0);
            }
            var preview = previewFactory.Create(previewHolder);
            preview.cards.Configure(feature, shown.Level, shown.Tier);
            preview.cards.Object.SetActive(featureList.Count > 1);
            preview.secret.SetActive(featureList.Count == 1);
            preview.animator.Play(UnlockPanelRewardPreviewComp.Rotating, normalizedTime: i / (float)icons);
            previews.Add(preview);
        }

        // Shared by all that it may bring.
        float ChanceOf(ILotteryReward way) => way.PercentChance / possibleFeatures.Values.Count(ways => ways.Contains(way));

        // The highest wins, as often as its chance says.
        float Draw(float chance) => MathF.Log(World.Random.Value) / chance;
    }

    IEnumerator Unlock()
    {
        while (!IsFullyActive || !currentAvatar!.FullyLoaded) yield return null;
        // Who tapped while the panel came in was in a hurry to see it, not to be rushed through it.
        state = UnlockPanelState.IDLE;
        LensConfig?.SetActive(false);
        audioPlayer.PlayClip(unlockStinger, CVXAudioClipType.Stinger, 1);
        while (state == UnlockPanelState.IDLE) yield return null;

        audioPlayer.PlayClip(spinSoundClip, CVXAudioClipType.Menu, 1);
        stageAnimator.SetTrigger(Ends);
        var crystal = currentAvatar.Comp.Current;
        var opening = crystal?.Get<Animator>();
        if (crystal?.Get<CrystalArt>() is { } art) art.OnCrack += PlayCrack;
        opening?.SetTrigger(CrystalArt.Opens);
        for (SetAnimationSpeed(FastestSpin); animationSpeed > 1;)
        {
            if (opening != null) opening.Speed = speedMultiplier;
            yield return null;
            SetAnimationSpeed(MathF.Max(1, animationSpeed - World.Time.Delta * speedMultiplier * SpinLoss));
        }
        stageAnimator.SetTrigger(Clears);
        audioPlayer.PlayClip(crystalShatter, CVXAudioClipType.Menu, 1);
        yield return RunFor(burstTime);
        TapPanel();
    }

    void PlayCrack(int crack)
    {
        if (crack <= 3) uiSoundManager.PlayMenuSound(UISoundManager.MenuAudio.LootChestOpenMetal1 + crack % 2);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<UnlockPanel>(instantiator, pool, poolRoot, Template, madeInAdvance: 0)
    {
        /// <param name="content">What the server has taken out of it.</param>
        public UnlockPanel Create(SelectableLootWrapper lootBox, CollectedRewards content)
        {
            var panel = Claim();
            panel.Transform.SetParent(null);
            panel.SetupAnimation(lootBox, content);
            return panel;
        }
    }
}
