using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Localization;

namespace Vell.Game.Collection;

/// <summary>How long a loot box still needs.</summary>
public sealed class SelectionButtonInfoLoot : Component, ISelectionButtonInfo
{
    internal const string Template = "Prefabs/UI/SelectionButtonInfoLoot", HighResTemplate = Template + "HighRes";
    const string HighRes = "highRes";

    /// <summary>Seconds; time that goes faster than this shows itself with a bigger movement.</summary>
    const float LargeChange = 5;

    [Authored] public Label TimerText = null!;
    [Authored] public Animator? changeAnimator;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    ITimerProvider? timerProvider;
    string? poolId;
    float cachedChange;

    /// <summary>Finished as soon as the box is ready, and when these signs are no longer needed.</summary>
    public ILens? OpeningLens { get; set; }

    public void Configure(ITimerProvider timerProvider)
    {
        this.timerProvider = timerProvider;
        cachedChange = timerProvider.GetRemainingTime();
        timerProvider.onChange += RefreshInfo;
        RefreshInfo();
        SetDarken(1);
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

    public void SetDarken(float setTo) => TimerText.Color = new(setTo, setTo, setTo);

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

    /// <summary>Hands out pooled signs.</summary>
    public sealed class Factory
    {
        readonly Instantiator instantiator;
        readonly PoolingService pool;
        readonly Transform poolRoot;

        public Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        {
            (this.instantiator, this.pool, this.poolRoot) = (instantiator, pool, poolRoot);
            pool.Warm(() => Instantiate(null), 10);
            pool.Warm(() => Instantiate(HighRes), 1, HighRes);
        }

        public ISelectionButtonInfo Create(ITimerProvider timerProvider, UIRect parent, bool highRes)
        {
            string? id = highRes ? HighRes : null;
            var info = pool.Claim(() => Instantiate(id), poolRoot, Vector3.Zero, id);
            info.Configure(timerProvider);
            return info.PlaceOn(parent);
        }

        SelectionButtonInfoLoot Instantiate(string? id)
        {
            var info = instantiator.Copy<SelectionButtonInfoLoot>(id == null ? Template : HighResTemplate);
            info.poolId = id;
            return info;
        }
    }
}
