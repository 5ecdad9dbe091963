using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.App.Debug;

/// <summary>Opens crystals for a player on the real server. Each button adds one and opens it; the aliens that were in it appear below.</summary>
sealed class OpeningPage : GalleryPage
{
    static readonly string[] crystals = ["crystal_common", "crystal_star", "crystal_royal"];

    public override string Name => "Crystal opening";
    public override float SecondsAfterInteraction => 3;

    public override void Build(TemplateNode page)
    {
        for (int i = 0; i < crystals.Length; i++)
            page.Child(crystals[i]).At(212, 420 + i * 190, 700, 150).Button(i == 0 ? KitColor.Amber : KitColor.Violet, UIText.Content(crystals[i] + "_name"), size: 50);
        page.Child("Team").StretchingArea(42, 1030, 1041, 900).Well();
        page.Child("Hint").At(42, 1930, 1041, 80).Text("The latest aliens from crystals appear here", TextStyles.Label);
    }

    public override void Opened(SceneObject page) => page.Add<CrystalOpener>();

    public override void Interact(SceneObject page) => page.Transform.Find(crystals[1])!.Object.Get<Button>()!.Click();

    /// <summary>Opens a crystal for each click, and shows the player's latest aliens.</summary>
    sealed class CrystalOpener : Component
    {
        readonly List<SelectionButton> cards = [];

        /// <summary>The services of the player, and those that the reward screens add to them. Null until the first crystal is opened.</summary>
        Container player = null!, services = null!;
        bool isBusy;

        protected override void Start()
        {
            foreach (string kind in crystals) Transform.Find(kind)!.Object.Get<Button>()!.OnClick += () => StartRoutine(Open(kind));
        }

        IEnumerator Open(string kind)
        {
            if (isBusy) yield break;
            isBusy = true;
            var playerRequest = World.Scenes.Find(Gallery.SceneName)!.Container.Resolve<GalleryPlayer>().GetServices();
            yield return playerRequest.ToYieldInstruction();
            if (playerRequest.IsRejected())
            {
                isBusy = false;
                yield break;
            }
            if (player == null)
            {
                player = playerRequest.Result;
                services = RewardStage.SetUpPage(Object, player).Services;
            }
            var request = services.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Shop);
            string crystalId = services.Resolve<InventoryLootBoxCreator>().GenerateUniqueLootInstanceID();
            request.AddItem(new ProfileRequestItemAddLootBox(kind, crystalId, readyToOpen: true));
            yield return services.Resolve<ProfileInterface>().SendCustomRequest(request).ToYieldInstruction();
            // Allows the next request already: without room for its contents, the player may leave the crystal closed.
            isBusy = false;

            using var element = services.Resolve<InventoryUI>().GetWrappedItem(crystalId);
            if (element == null) yield break;
            var loot = (SelectableLootWrapper)element.Data;
            loot.AttempOpenLoot(parentPanel: null);
            // True from the opening until all rewards have been shown.
            while (!loot.HoldSlotOverride.Current) yield return null;
            while (loot.HoldSlotOverride.Current) yield return null;
            ShowLatestAliens();
        }

        void ShowLatestAliens()
        {
            var parent = (UIRect)Transform.Find("Team")!;
            foreach (var card in cards) card.ReturnToPool();
            cards.Clear();
            foreach (var alien in services.Resolve<InventoryUI>().GetAllAliens().TakeLast(12))
            {
                var card = services.Resolve<SelectionButton.Factory>().Create(alien.Data, depthHandler: null, isValidToEquip: true);
                card.Transform.SetParent(parent, keepWorldPlace: false);
                var rect = (UIRect)card.Transform;
                rect.AnchorMin = rect.AnchorMax = new(0, 1);
                rect.AnchoredPosition = new(133 + cards.Count % 4 * 258, -160 - cards.Count / 4 * 310);
                cards.Add(card);
            }
        }
    }
}
