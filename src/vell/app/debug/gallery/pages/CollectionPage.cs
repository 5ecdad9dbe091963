using System.Diagnostics.CodeAnalysis;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Aliens to choose from, with everything that such a card can show, and one as a living figure.</summary>
sealed class CollectionPage : GalleryPage
{
    public override string Name => "Collection";

    public override void Build(TemplateNode page)
    {
        page.Child("Cards").At(42, 260, 1041, 960);
        page.Child("Figure").At(262, 1340, 600, 600).Well();
    }

    public override void Opened(SceneObject page)
    {
        var services = page.Scene!.Container;
        var buttons = services.Resolve<SelectionButton.Factory>();
        var aliens = services.Resolve<VellScriptableDatabase>().AllAlienBaseList.Values.ToArray();
        var cards = (UIRect)page.Transform.Find("Cards")!;
        for (int i = 0; i < 12; i++)
        {
            var element = new Element(aliens[i * 2], tier: i % 5 + 1, level: i * 3 + 1) { InUse = i < 2, IsNew = i is 4 or 6 };
            var card = buttons.Create(element, null, isValidToEquip: i != 2);
            card.Transform.SetParent(cards, keepWorldPlace: false);
            var place = (UIRect)card.Transform;
            place.AnchorMin = place.AnchorMax = new(0, 1);
            place.AnchoredPosition = new(125 + i % 4 * 264, -150 - i / 4 * 322);
            bool isSelected = false;
            card.AddListener(() => card.SetSelected(isSelected = !isSelected));
        }
        var asset = aliens[0].AlienSkeletonUIAsset;
        services.Resolve<FillableSlotAvatarSkeleton.Factory>()
            .Create(asset.SkeletonData, asset.SkeletonZoom, asset.SkeletonOffset, (UIRect)page.Transform.Find("Figure")!);
    }

    public override void Poke(SceneObject page) => page.GetAllInChildren<SelectionButton>()[5].Button.Click();

    sealed class Element(AlienBaseScriptable alien, int tier, int level) : ISelectableElement, ITierProvider, ILevelProvider, IAlienTypeProvider
    {
        public event Action<int>? OnTierUpdate { add { } remove { } }
        public event Action<int>? OnLevelUpdate { add { } remove { } }
        public event Action<AlienTypeScriptable?>? OnTypeUpdate { add { } remove { } }
        public event Action? onChange { add { } remove { } }

        public string LocalizedName => alien.BaseID;
        public string LocalizedDescription => "";
        public string LocalizedTitle => "";
        public WeakAssetReference LowResAsset => alien.SimpleWeakAsset;
        public string EquipLocalizedID => "";
        public string UnequipLocalizedID => "";
        public string InfoLocalizedID => "";
        public int CurrentTier => tier;
        public int CurrentLevel => level;
        public AlienTypeScriptable? CurrentType => alien.AlienType;
        public string InstanceID => alien.BaseID;
        public bool InUse { get; init; }
        public bool IsSwappable => false;
        public bool IsNew { get; set; }
        public bool IsRemovable => false;
        public Vector2 SpriteHighResOffset => default;
        public float SpriteHighResZoom => 1;
        public string SelectionButtonNormal => "";
        public string SelectionButtonPressed => "";
        public string SelectionButtonSelected => "";

        public void FlagAsOld() => IsNew = false;
        public void Cleanup() { }
        public bool Equals(ISelectableElement? other) => other?.InstanceID == InstanceID;
        public override bool Equals(object? other) => Equals(other as ISelectableElement);
        public override int GetHashCode() => InstanceID.GetHashCode();

        public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null) =>
            new BasicActionResponse<AlienBaseScriptable>(alien).TryResolve(out result, optional, identifier);
    }
}
