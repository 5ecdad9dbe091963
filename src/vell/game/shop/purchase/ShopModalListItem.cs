namespace Vell.Game.Shop;

/// <summary>A row of the purchase window: one of the things that are bought together.</summary>
public sealed class ShopModalListItem : VantrelInitializableBehaviour, IFinishableRectContent
{
    /// <param name="Count">0 to show no number.</param>
    /// <param name="OnClickPayload">What a tap on the row shows; null for nothing.</param>
    public sealed record ContentConfig(
        int Count, string LocalizedText, IFactory<UIRect, IFinishableRectContent> ContentFactory, IVantrelWrapper? OnClickPayload = null);

    public sealed record Config(ShopPurchaseModal PurchaseModal, ContentConfig? ContentConfig);

    [Authored] public Label nameText = null!;
    [Authored] public Label countText = null!;
    [Authored] public UIRect spriteArea = null!;

    /// <summary>Visible if a tap shows what a crystal may contain.</summary>
    [Authored] public SceneObject infoSign = null!;

    /// <summary>Null for the row in the window's template, which is destroyed when it is finished.</summary>
    Pool? pool;
    IFinishableRectContent? content;
    ShopPurchaseModal? parentModal;
    IVantrelWrapper? contentPayload;

    public UIRect RectContents => (UIRect)Transform;

    public void OnClick() => parentModal?.DoPreview(contentPayload);

    public void Configure(Config? config)
    {
        parentModal = config?.PurchaseModal;
        content?.Finish();
        (content, contentPayload, nameText.Text, countText.Text) = (null, null, "", "");
        infoSign.SetActive(config?.ContentConfig?.OnClickPayload?.TryResolve<LootBaseScriptable>(out _, optional: true) == true);
        if (config?.ContentConfig is not { } item) return;
        nameText.Text = item.LocalizedText;
        if (item.Count != 0) countText.Text = $"x{item.Count}";
        content = item.ContentFactory.Create(spriteArea);
        contentPayload = item.OnClickPayload;
    }

    public void Finish()
    {
        var owner = pool;
        pool = null;
        if (owner != null) owner.Despawn(this);
        else Object.Destroy();
    }

    public sealed class Pool : MemoryPool<Config, ShopModalListItem>
    {
        protected override void Spawned(Config config, ShopModalListItem row)
        {
            row.pool = this;
            row.Configure(config);
        }

        protected override void Despawned(ShopModalListItem row) => row.Configure(config: null);
    }
}
