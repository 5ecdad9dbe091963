using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Rewards;

/// <summary>The currencies that came; each runs into its total.</summary>
public sealed class CoinRewardPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/CoinRewardPanel";

    [Inject] readonly PoolingService pool = null!;

    List<IDestructibleLens> currencyOverrides = [];

    protected override void OnFullyActive()
    {
        base.OnFullyActive();
        currencyOverrides.FlushLenses();
        TapPanel();
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        pool.Release(this);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<CoinRewardPanel>(instantiator, pool, poolRoot, Template, madeInAdvance: 0)
    {
        /// <param name="lenses">What keeps the amounts out of the totals, the first currency's last.</param>
        public CoinRewardPanel Create(List<Currency> currencies, List<IDestructibleLens> lenses)
        {
            var panel = Claim();
            panel.Transform.SetParent(null);
            panel.currencyOverrides = lenses;
            return panel;
        }
    }
}
