/*
 * Connects the shop's templates with the factories that deliver entries, placeholders, sections
 * and rows. InstallBindings gives each kind of entry a sub-container with a pool for each assigned
 * template, and PurchasableButtonFactory picks among those pools by size and highlighting. The
 * placeholders have pools in the main container, from which LoadingButtonFactory spawns them with
 * the texts from Config. An unassigned button template only leaves its pool unbound, so the error
 * comes when such an entry is requested, not during binding.
 */
using R3;

namespace Kestra.Vantrel;

/// <summary>Binds the pools and factories for the shop's entries, sections and rows.</summary>
public sealed class StandardShopArtInstaller : InstallerComponent
{
    public const string TransformGroup = "StandardShopArt";
    /// <summary>
    /// Shared by the bindings and the InjectOptional attributes of LoadingButtonFactory. The ids
    /// have to agree, since an optional pool that isn't found is simply null.
    /// </summary>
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

    /// <summary>The template of a row for small entries.</summary>
    [Authored] public SceneObject MinorContentContainer = null!;

    public override void InstallBindings()
    {
        var poolParent = Object.CreateChild(TransformGroup).Transform;
        BindKind("rewarded", RewardedButtonTemplateConfiguration);
        BindKind("regular", PurchaseButtonTemplateConfiguration);
        BindKind("banner", BannerButtonTemplateConfiguration);
        BindKind("debug", DebugButtonTemplateConfiguration);
        BindPool(Container, Loading, LoadingButtonTemplate, size: 1);
        BindPool(Container, Connection, ConnectionProblemTemplate, size: 1);
        Container.BindFactory<ShopLoadingButtonFactory>().ToFactory<LoadingButtonFactory>();
        // Unlike the button templates, the section and row templates are bound without a null
        // check and have to be assigned.
        Container.BindPool<ShopPanelCategoryComp.Pool>().ToComponentOfTemplate(CategoryContainer).Under(poolParent);
        Container.BindFactory<ShopMinorContentContainer.Factory>().ToComponentOfTemplate(MinorContentContainer);

        // Each kind has its own sub-container, so the pool ids inside can repeat. Outside, the
        // factory is resolved with the kind as its id.
        void BindKind(string kind, ShopButtonTemplateConfiguration templates) =>
            Container.Bind<ShopPurchasableButton.Factory>().Id(kind).ToSubContainer(subContainer =>
            {
                // These ids must match the ones that PurchasableButtonFactory injects. With just
                // Regular assigned, for example, a highlighted entry of regular size falls back to
                // this pool, while a small one throws.
                BindPool(subContainer, "regular", templates.Regular, size: 15);
                BindPool(subContainer, "small", templates.Small, size: 15);
                BindPool(subContainer, "highlighted", templates.Highlighted, size: 1);
                BindPool(subContainer, "highlightedSmall", templates.HighlightedSmall, size: 1);
                subContainer.BindFactory<ShopPurchasableButton.Factory>().ToFactory<PurchasableButtonFactory>();
            }).Eager();

        void BindPool(Container container, string id, SceneObject? template, int size)
        {
            if (template != null) container.BindPool<ShopPurchasableButton.Pool>().Id(id).ToComponentOfTemplate(template).Under(poolParent).Size(size).Eager();
        }
    }

    public sealed class LoadingButtonFactory(
        [InjectOptional(Loading)] ShopPurchasableButton.Pool? regularPool, [InjectOptional(Connection)] ShopPurchasableButton.Pool? connectionProblemPool,
        Config placeholderTexts) : IFactory<ShopLoadingButtonFactory.Config, ShopPurchasableButton>
    {
        public ShopPurchasableButton Create(ShopLoadingButtonFactory.Config config)
        {
            // Types other than ConnectionProblem get the loading placeholder, which has a title
            // but no description.
            var (pool, texts) = config.LoadingType == ShopLoadingButtonFactory.LoadingType.ConnectionProblem
                ? (connectionProblemPool, new TitleAndDescriptionConfig(placeholderTexts.ConnectionErrorTitle, placeholderTexts.ConnectionErrorDescription))
                : (regularPool, new TitleAndDescriptionConfig(placeholderTexts.LoadingText, LocalizedDescription: null));
            // Without a price or click action, and with IsInteractable yielding false, the
            // placeholder is displayed but does nothing when clicked.
            return (pool ?? throw new InvalidOperationException(PurchasableButtonFactory.NoTemplate)).Spawn(new()
            {
                TitleAndDescription = texts,
                IsInteractable = Observable.Return(false),
                UnderTransform = config.UnderTransform,
                ShopPanelContext = config.ShopPanelContext,
            });
        }
    }
}
