using Kestra.Vantrel.Util;

namespace Vell.Game.Rewards;

/// <summary>A crystal that opens.</summary>
public sealed class UnlockPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/UnlockPanel";

    [Inject] readonly PoolingService pool = null!;

    SelectableLootWrapper? forElement;

    /// <summary>A tap anywhere opens the crystal.</summary>
    public void AdvancePanel() => TapPanel();

    protected override void CleanPanel()
    {
        base.CleanPanel();
        forElement = null;
        pool.Release(this);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<UnlockPanel>(instantiator, pool, poolRoot, Template, madeInAdvance: 0)
    {
        public UnlockPanel Create(SelectableLootWrapper lootBox)
        {
            var panel = Claim();
            panel.Transform.SetParent(null);
            panel.forElement = lootBox;
            return panel;
        }
    }
}
