using Vell.Game.Menu;

namespace Vell.Game.Rewards;

static class MenuRewardTemplates
{
    static readonly StateMachine gift = new StateMachine("Gift")
        .Bool(GiftInboxPanelClaimButton.IsClaimedParameter)
        .State("Waits", new Clip(1).Show("Take", (0, 1)).Show("Taken", (0, 0)).Show("Dusk", (0, 0)))
        .State("Taken", new Clip(.3f).Show("Take", (0, 0)).Show("Taken", (0, 1)).Scale("Taken", (0, .5f), (.3f, 1, Ease.Back)).Show("Dusk", (0, 1)))
        .Transition("Waits", "Taken", duration: 0, Condition.True(GiftInboxPanelClaimButton.IsClaimedParameter))
        .Transition("Taken", "Waits", duration: 0, Condition.False(GiftInboxPanelClaimButton.IsClaimedParameter));

    /// <summary>Builds a gift in the inbox, 1041 x 300. Its banner leaves the lower right free for the button.</summary>
    public static GiftInboxPanelClaimButton GiftButton(this TemplateNode node)
    {
        node.PreferredSize(1041, 300);
        var banner = node.Child("Banner").Fill();
        node.Child("Dusk", active: false).Fill(12, 12, 12, 24).Add<RawImage>(shade =>
            (shade.Texture, shade.Color, shade.CornerRadius, shade.RaycastTarget) = (PixelTexture.White, Palette.Night.WithAlpha(.55f), 40, false));
        var claimButton = node.Child("Take").Rect(Anchor.TopLeft, 490, -160, 400, 126).Button(KitColor.Teal, UIText.Menu("panel_gift_claim"), size: 50);
        node.Child("Taken", active: false).Rect(Anchor.TopLeft, 390, -166, 600, 100).Centered()
            .IconAndText(UIText.Menu("panel_gift_claimed"), "kit/icons/in_use", 56, 84);
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (gift, true));
        return node.Add<GiftInboxPanelClaimButton>(button => (button.bannerArea, button.button, button.animator) = (banner.UIRect, claimButton, animator));
    }

    [Template(TierRewardComp.Template)]
    static void Tier(TemplateNode node)
    {
        node.Size(1000, 200);
        node.Row(16);
        var holder = node.Child("Holder").PreferredSize(180, 180);
        holder.Child("Well").Fill().Well();
        holder.Child("Picture").Fill(14, 14, 14, 14);
        node.Add<TierRewardComp>(tier => tier.AvatarHolderTemplate = holder.UIRect);
    }
}
