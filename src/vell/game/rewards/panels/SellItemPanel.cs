using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Rewards;

/// <summary>Asks whether something may be sold because the collection is full. It sells nothing itself.</summary>
public sealed class SellItemPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/SellItemPanel";

    /// <summary>The collection that is full.</summary>
    public enum InventoryFullType { ALIEN, TORKER }

    /// <param name="instanceID">What is to be sold.</param>
    /// <param name="sellValue">What it brings.</param>
    public readonly record struct Config(InventoryFullType inventoryFullType, string instanceID, Currency sellValue);

    [Inject] readonly Pool _pool = null!;

    /// <summary>Resolves with a yes, rejected with a no.</summary>
    public Deferred CompletionPromise { get; private set; } = new();

    public void Configure(Config config) => CompletionPromise = new();

    public void Cancel()
    {
        if (CompletionPromise.IsPending()) CompletionPromise.Reject(new InvalidOperationException("Refused sale"));
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        _pool.Despawn(this);
    }

    public sealed class Pool : MemoryPool<Config, SellItemPanel>
    {
        protected override void Spawned(Config config, SellItemPanel panel) => panel.Configure(config);
    }
}
