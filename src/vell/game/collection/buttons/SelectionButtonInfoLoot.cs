using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Localization;

namespace Vell.Game.Collection;

/// <summary>Shows how long it takes until a crystal can be opened.</summary>
public sealed class SelectionButtonInfoLoot : Component, ISelectionButtonInfo
{
    internal const string Template = "Prefabs/UI/SelectionButtonInfoLoot", HighResTemplate = Template + "HighRes";

    /// <summary>Labels of the high-resolution template are pooled under this identifier, others without any.</summary>
    const string HighResPoolId = "highRes";

    /// <summary>In seconds. If the remaining time changes by more than this, the larger animation plays.</summary>
    const float LargeChange = 5;

    [Authored] public Label TimerText = null!;
    [Authored] public Animator? changeAnimator;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    ITimerProvider? timerProvider;
    string? poolId;

    /// <summary>The remaining time at the last update, in seconds.</summary>
    float cachedChange;

    /// <summary>An optional lens that is finished as soon as the crystal is ready, or when these labels return to the pool.</summary>
    public ILens? OpeningLens { get; set; }

    public void Configure(ITimerProvider timerProvider)
    {
        this.timerProvider = timerProvider;
        cachedChange = timerProvider.GetRemainingTime();
        timerProvider.onChange += RefreshInfo;
        RefreshInfo();
        SetDarken(brightness: 1);
    }

    public void RefreshInfo()
    {
        float remaining = timerProvider!.GetRemainingTime();
        string text = timerProvider.GetCurrentTimerValue(andShorten: true);
        bool changed = TimerText.Text != text;
        if (remaining == 0)
        {
            FinishOpening();
            text = localizationHelper.GetLocalizedString("panel_selection_crystal_ready", "menu").ToUpper(World.Typography.Culture);
        }
        TimerText.Text = text;
        if (changed && remaining != cachedChange && changeAnimator.IsAlive())
            changeAnimator.SetTrigger(MathF.Abs(remaining - cachedChange) > LargeChange ? "TickLarge" : "TickSmall");
        cachedChange = remaining;
    }

    public void SetDarken(float brightness) => TimerText.Color = new(brightness, brightness, brightness);

    public void ReturnToPool()
    {
        FinishOpening();
        if (timerProvider != null) timerProvider.onChange -= RefreshInfo;
        timerProvider = null;
        pool.Release(this, poolId);
    }

    void FinishOpening()
    {
        OpeningLens?.Finish();
        OpeningLens = null;
    }

    /// <summary>Hands out pooled labels.</summary>
    public sealed class Factory
    {
        readonly Instantiator instantiator;
        readonly PoolingService pool;
        readonly Transform poolRoot;

        public Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        {
            (this.instantiator, this.pool, this.poolRoot) = (instantiator, pool, poolRoot);
            pool.Warm(() => Instantiate(poolId: null), count: 10);
            pool.Warm(() => Instantiate(HighResPoolId), count: 1, HighResPoolId);
        }

        public ISelectionButtonInfo Create(ITimerProvider timerProvider, UIRect parent, bool highRes)
        {
            string? poolId = highRes ? HighResPoolId : null;
            var info = pool.Claim(() => Instantiate(poolId), poolRoot, Vector3.Zero, poolId);
            info.Configure(timerProvider);
            return info.PlaceOn(parent);
        }

        SelectionButtonInfoLoot Instantiate(string? poolId)
        {
            var info = instantiator.Copy<SelectionButtonInfoLoot>(poolId == null ? Template : HighResTemplate);
            info.poolId = poolId;
            return info;
        }
    }
}
