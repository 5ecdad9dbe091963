/*
 * Shows one slot for each value of EquipmentType, and an inventory button with a count of new
 * aliens. Build creates the nodes and hands the listeners their images and sprites, but no data.
 * Opened creates the services, adds 12 aliens, and then gives each SlotProvider an empty-owner
 * weapon slot of its kind. The provider stores that slot, announces it through OnSlotUpdate, and
 * cleans it up when the page is destroyed.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Slots for every kind of equipment, and a button that shows how many things in the collection are new.</summary>
sealed class SlotsPage : GalleryPage
{
    public override string Name => "Equipment slots";

    public override void Build(TemplateNode page)
    {
        var kinds = Enum.GetValues<EquipmentType>();
        for (int i = 0; i < kinds.Length; i++)
        {
            // Places three slots in a row. For i = 4 the column is 1 and the row is 1, which gives
            // x = 82 + 330 = 412 and y = 460 + 380 = 840.
            var node = page.Child("Place" + i).At(82 + i % 3 * 330, 460 + i / 3 * 380, 300, 340);
            var kind = kinds[i];
            // The kind has to be known here already, because Opened reads it to create the
            // matching slot.
            node.Add<SlotProvider>(slot => slot.Kind = kind);
            node.Child("Name").Strip(Anchor.Bottom, 60).Text(kind.ToString(), TextStyles.Label);
            var background = node.Child("Background").Rect(Anchor.Top, 0, 0, 260, 260).Picture("kit/frames/round_violet");
            var icon = node.Child("Icon").Rect(Anchor.Top, 0, -60, 140, 140).Picture("kit/icons/wrench");
            node.Add<EquipmentSubcategoryListener>(listener =>
            {
                (listener.iconImage, listener.backgroundImage) = (icon, background);
                (listener.weaponSprite, listener.abilitySprite, listener.anySprite) = (LoadSprite("icons/wrench"), LoadSprite("icons/energy"), LoadSprite("icons/plus"));
                (listener.mainBGSprite, listener.permanentBGSprite, listener.disabledBGSprite) =
                    (LoadSprite("frames/round_violet"), LoadSprite("frames/round_amber"), LoadSprite("frames/mount"));
            });
        }

        var row = page.Child("Aliens").At(262, 1680, 600, 150);
        // Gets no text of its own: InventoryButton receives the separate label in "Content", which
        // lies in a row layout.
        var button = row.Button(KitColor.Violet, "");
        var content = row.Child("Content").Fill(60, 0, 60, 16);
        var line = content.Row(0);
        var text = content.Child("Text").Text("", TextStyles.Section);
        var badge = row.Child("Badge").Rect(Anchor.TopRight, 20, 20, 72, 72).NotificationBadge();
        row.Add<InventoryButton>(component => (component.Button, component.ButtonText, component.ContentLayout, component.NotificationBadge) = (button, text, line, badge));

        Sprite LoadSprite(string name) => page.Resources.Load<Sprite>("kit/" + name);
    }

    public override void Opened(SceneObject page)
    {
        var services = CollectionFixture.CreateServices(RewardStage.SetUpPage(page).Services, page.Transform);
        // Has to come before ShowNewCount, which reads the aliens from the inventory.
        new CollectionFiller(services).AddAliens(count: 12);
        foreach (var slot in page.GetAllInChildren<SlotProvider>())
            slot.Show(new UIWeaponSlot(new WeaponSlot(index: 0, owner: "", slot.Kind), services.Resolve<InventoryUI>()));
        var button = page.GetInChildren<InventoryButton>()!;
        // The button keeps ShowNewCount as its callback, and the call below shows the first count
        // without waiting for it.
        button.Configure("Aliens", Alignment.MiddleCenter, ShowNewCount);
        ShowNewCount();

        void ShowNewCount()
        {
            var aliens = services.Resolve<InventoryUI>().GetAllAliens();
            // Has to run before the loop below, since the button still reads the wrappers that the
            // loop releases.
            button.UpdateNewCount(aliens);
            // The inventory has created a wrapper for each alien, which has to be released.
            foreach (var alien in aliens) alien.Finish();
        }
    }

    /// <summary>A slot that belongs to no alien or hero.</summary>
    sealed class SlotProvider : Component, IUISlotProvider
    {
        public EquipmentType Kind;

        public event Action<IUISlot>? OnSlotUpdate;
        public IUISlot? CurrentSlot { get; private set; }

        public void Show(IUISlot slot)
        {
            // Set before the event is raised, so that a handler which reads CurrentSlot finds the
            // new slot.
            CurrentSlot = slot;
            OnSlotUpdate?.Invoke(slot);
        }

        /// <summary>
        /// The slot is null if the page was built but never opened, hence the check.
        /// </summary>
        protected override void Destroyed() => CurrentSlot?.Cleanup();
    }
}
