/*
 * Builds the slot and the icon that the ability queue's factories claim by path. The slot only
 * takes up a square in the row, while the icon lays two partly filled images over a frame.
 */
namespace Vell.Arena;

static class AbilityQueueTemplates
{
    public const string Slot = "Prefabs/UI/AbilityQueueSlot", Icon = "Prefabs/UI/AbilityQueueIcon";
    const float Size = 110;

    [Template(Slot)]
    static void BuildSlot(TemplateNode slot)
    {
        slot.PreferredSize(Size, Size);
        slot.Add<AbilityQueuePlacement>();
    }

    [Template(Icon)]
    static void BuildIcon(TemplateNode icon)
    {
        icon.Rect(Anchor.Center, 0, 0, Size, Size);
        icon.Picture("kit/frames/queue_slot_player");
        var missing = Part("Missing");
        // Fills from the end opposite to the picture, so that the two parts meet: at a quarter of
        // the charge, the picture covers .325 from the bottom and this one .675 from the top.
        missing.FillDirection = FillDirection.TopToBottom;
        missing.Color = Color.FromHex("#5A4A9A");
        var picture = Part("Picture");
        picture.FillDirection = FillDirection.BottomToTop;
        var animator = icon.Add<Animator>(animator => animator.Machine = StatusTemplates.IconMachine);
        icon.Add<AbilityQueueVisual>(visual => (visual.animator, visual.image, visual.bgImage) = (animator, picture, missing));

        Image Part(string name)
        {
            var part = icon.Child(name).Fill(22, 22, 22, 22).Picture("kit/icons/boost_wing");
            part.Type = ImageType.Filled;
            return part;
        }
    }
}
