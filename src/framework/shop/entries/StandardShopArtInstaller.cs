using R3;

namespace Kestra.Vantrel;

/// <summary>Binds the pools and factories for the shop's entries, sections and rows.</summary>
public sealed class StandardShopArtInstaller : InstallerComponent
{
    public const string TransformGroup = "StandardShopArt";
    const string Loading = "loading", Connection = "connection";

    /// <summary>The texts of the placeholders. Null for no text.</summary>
    public sealed record Config(Observable<string>? LoadingText, Observable<string>? ConnectionErrorTitle, Observable<string>? ConnectionErrorDescription);

    [Authored] public ShopButtonTemplateConfiguration PurchaseButtonTemplateConfiguration = new();
    [Authored] public ShopButtonTemplateConfiguration RewardedButtonTemplateConfiguration = new();
    [Authored] public ShopButtonTemplateConfiguration BannerButtonTemplateConfiguration = new();
    [Authored] public ShopButtonTemplateConfiguration DebugButtonTemplateConfiguration = new();
    [Authored] public SceneObject? LoadingButtonTemplate;
    [Authored] public SceneObject? ConnectionProblemTemplate;
    [Authored] public SceneObject CategoryContainer = null!;
    [Authored] public SceneObject MinorContentContainer = null!;

    public override void InstallBindings()
    {
        var poolParent = Object.CreateChild(TransformGroup).Transform;
        BindKind("rewarded", RewardedButtonTemplateConfiguration);
        BindKind("regular", PurchaseButtonTemplateConfiguration);
        BindKind("banner", BannerButtonTemplateConfiguration);
        BindKind("debug", DebugButtonTemplateConfiguration);
        BindPool(Container, Loading, LoadingButtonTemplate, 1);
        BindPool(Container, Connection, ConnectionProblemTemplate, 1);
        Container.BindFactory<ShopLoadingButtonFactory>().ToFactory<LoadingButtonFactory>();
        Container.BindPool<ShopPanelCategoryComp.Pool>().ToComponentOfTemplate(CategoryContainer).Under(poolParent);
        Container.BindFactory<ShopMinorContentContainer.Factory>().ToComponentOfTemplate(MinorContentContainer);

        void BindKind(string kind, ShopButtonTemplateConfiguration templates) =>
            Container.Bind<ShopPurchasableButton.Factory>().Id(kind).ToSubContainer(subContainer =>
            {
                BindPool(subContainer, "regular", templates.Regular, 15);
                BindPool(subContainer, "small", templates.Small, 15);
                BindPool(subContainer, "highlighted", templates.Highlighted, 1);
                BindPool(subContainer, "highlightedSmall", templates.HighlightedSmall, 1);
                subContainer.BindFactory<ShopPurchasableButton.Factory>().ToFactory<PurchasableButtonFactory>();
            }).Eager();

        void BindPool(Container container, string id, SceneObject? template, int size)
        {
            if (template != null) container.BindPool<ShopPurchasableButton.Pool>().Id(id).ToComponentOfTemplate(template).Under(poolParent).Size(size).Eager();
        }
    }

    public sealed class LoadingButtonFactory(
        [InjectOptional(Loading)] ShopPurchasableButton.Pool? regularPool, [InjectOptional(Connection)] ShopPurchasableButton.Pool? connectionProblemPool,
        Config config) : IFactory<ShopLoadingButtonFactory.Config, ShopPurchasableButton>
    {
        public ShopPurchasableButton Create(ShopLoadingButtonFactory.Config param)
        {
            var (pool, texts) = param.LoadingType == ShopLoadingButtonFactory.LoadingType.ConnectionProblem
                ? (connectionProblemPool, new TitleAndDescriptionConfig(config.ConnectionErrorTitle, config.ConnectionErrorDescription))
                : (regularPool, new TitleAndDescriptionConfig(config.LoadingText, null));
            return (pool ?? throw new InvalidOperationException(PurchasableButtonFactory.NoTemplate)).Spawn(new()
            {
                TitleAndDescription = texts,
                IsInteractable = Observable.Return(false),
                UnderTransform = param.UnderTransform,
                ShopPanelContext = param.ShopPanelContext,
            });
        }
    }
}
