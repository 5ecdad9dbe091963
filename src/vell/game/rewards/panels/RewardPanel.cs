using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Rewards;

/// <summary>Celebrates one thing that came, or that was sold again at once.</summary>
public sealed class RewardPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/RewardPanel";

    /// <param name="toFinish">Finished when the element has landed in its tab.</param>
    public readonly record struct Config(ISelectableElement reward, Lens toFinish, bool skipWhiteFadeIn, bool sold);

    [Inject] readonly Pool pool = null!;

    Config shown;

    protected override void OnFullyActive()
    {
        base.OnFullyActive();
        shown.toFinish.Finish();
        TapPanel();
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        pool.Despawn(this);
    }

    public sealed class Pool : MemoryPool<Config, RewardPanel>
    {
        protected override void Spawned(Config config, RewardPanel panel) => panel.shown = config;
    }
}
