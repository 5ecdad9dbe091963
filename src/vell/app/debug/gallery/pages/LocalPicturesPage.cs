/*
 * Shows three pictures that are chosen by language or country, and two buttons that step through
 * the choices. Build lays out the fixed parts, and Opened adds a Choice, which holds both indexes
 * and does the rest. For each choice it drops the old pictures and services, binds new services to
 * the chosen codes in a sub-container, builds a new tree of pictures and injects it. It also keeps
 * the typography's culture from its creation and restores it when the page goes.
 */
using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Pictures that depend on the player's language or country, with a default for languages and countries without their own.</summary>
sealed class LocalPicturesPage : GalleryPage
{
    // There have to be as many countries as languages: the same method goes through both.
    static readonly string[] languages = ["en", "ru", "tr"], countries = ["GB", "BR", "RU"];

    public override string Name => "Localised pictures";

    public override void Build(TemplateNode page)
    {
        page.Child("Frame").At(42, 220, 1041, 1120).Panel();
        page.Child("Language").At(42, 1380, 509, 150).Button(KitColor.Violet, "Next language", size: 44);
        page.Child("Country").At(574, 1380, 509, 150).Button(KitColor.Violet, "Next country", size: 44);
        page.Child("Chosen").At(42, 1560, 1041, 90).Text("", TextStyles.Section);
    }

    public override void Opened(SceneObject page)
    {
        var choice = page.Add<Choice>();
        choice.Show();
        // The field is passed by reference, so that one method can advance either index and then
        // redraw with both.
        page.Transform.Find("Language")!.Object.Get<Button>()!.OnClick += () => choice.ShowNext(ref choice.Language);
        page.Transform.Find("Country")!.Object.Get<Button>()!.OnClick += () => choice.ShowNext(ref choice.Country);
    }

    public override void Interact(SceneObject page) => page.Transform.Find("Language")!.Object.Get<Button>()!.Click();

    /// <summary>Shows the pictures for the chosen language and country.</summary>
    sealed class Choice : Component
    {
        /// <summary>
        /// Indexes into languages and countries. Both start at 0, which gives "en" and "GB".
        /// </summary>
        public int Language, Country;

        /// <summary>
        /// Services and pictures belong to the current choice and are null until the first Show.
        /// </summary>
        Container? services;
        SceneObject? pictures;
        CultureInfo originalCulture = null!;

        public void ShowNext(ref int index)
        {
            // Wraps around at the end: from 2, (2 + 1) % 3 gives 0. The length of languages limits
            // the country's index too.
            index = (index + 1) % languages.Length;
            Show();
        }

        /// <summary>Creates new services and pictures for each choice, because existing ones can't change their language.</summary>
        public void Show()
        {
            // Has to come first, because the fields that lead to the previous pictures and
            // services are overwritten below.
            Clear();
            Object.Transform.Find("Chosen")!.Object.Get<Label>()!.Text = $"Language {languages[Language]}, country {countries[Country]}";
            services = Object.Scene!.Container.CreateSubContainer(container =>
            {
                container.Bind<ILanguageService>().ToInstance(new ChosenLanguage(languages[Language]));
                container.Bind<LocalizationLanguageProvider>().Single();
                container.Bind<ILocalizationResourceLoader>().To<LocalizationResourceLoader>().Single();
                container.Bind<LocalizationService>().Single();
                container.Bind<DeviceLocale>().ToInstance(new(countries[Country]));
                container.Bind<GeographicLocation>().ToInstance(new(countries[Country]));
                container.Bind<RegionSetDatabase>().Single();
            }, Transform);
            var node = new TemplateNode(new SceneObject("Pictures"), "gallery/pictures", World.Resources).Layer(Layers.UI).Fill();
            // The order matters: Build adds the localizers, InjectTree then gives them this
            // choice's services, and only after that does the tree join the page.
            Build(node);
            services.InjectTree(node.Object);
            node.Transform.SetParent(Transform, keepWorldPlace: false);
            pictures = node.Object;
        }

        protected override void Created() => originalCulture = World.Typography.Culture;

        /// <summary>
        /// Typography is shared through the world, so the culture from before has to be put back
        /// for whatever is shown after this page.
        /// </summary>
        protected override void Destroyed()
        {
            Clear();
            World.Typography.Culture = originalCulture;
        }

        static void Build(TemplateNode node)
        {
            var picture = AddRow(node, 0, "Picture by language").Picture("kit/icons/tea");
            picture.Object.Add<GeneralLocalizedSprite>(localizer => localizer.sprite = picture);
            var raw = AddRow(node, 1, "Texture by language").Add<RawImage>();
            raw.Texture = node.Resources.Load<Texture>("Textures/poster");
            raw.Object.Add<GeneralLocalizedRawImage>(localizer => localizer.RawImage = raw);
            // Cake is the picture at the start. The only region entry pairs tea with the set of
            // countries in TeaCountries.
            var region = AddRow(node, 2, "Picture by country").Picture("kit/icons/cake");
            region.Object.Add<RegionLocalizedSprite>(localizer => (localizer.Image, localizer.RegionSprites) =
                (region, [new() { Sprite = node.Sprite("kit/icons/tea"), RegionSetScriptable = node.Resources.Load<RegionSetScriptable>("ScriptableObjects/Regions/TeaCountries") }]));
        }

        static TemplateNode AddRow(TemplateNode node, int index, string name)
        {
            // Rows are 350 apart. For index 2 the name is at 380 + 700 = 1080 and the picture at
            // 270 + 700 = 970, which centres the lower name box on the picture to within 5 units.
            node.Child("Name").At(100, 380 + index * 350, 480, 90).Text(name, TextStyles.Label, TextAlign.Left);
            return node.Child(name).At(660, 270 + index * 350, 320, 320);
        }

        void Clear()
        {
            // Both are null at the first Show. The pictures go before the services that were
            // injected into them.
            pictures?.Destroy();
            services?.Dispose();
        }
    }

    sealed record ChosenLanguage(string? Language) : ILanguageService;
}
