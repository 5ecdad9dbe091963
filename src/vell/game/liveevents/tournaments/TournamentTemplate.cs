/*
 * Builds the tournament screen in code. Tournaments lays out the title, the scrolling body and the
 * filler, and stores in the panel the references that it uses later. AddTournament builds a single
 * button with its countdown, prize cards and tap handler. That button stays inactive, and
 * TournamentPanel.Configure copies it into the same parent for each tournament.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.LiveEvents;

static class TournamentTemplate
{
    [Template(TournamentPanel.Template)]
    static void Tournaments(TemplateNode node)
    {
        var panel = node.DepthScreen<TournamentPanel>(out var safeArea, out var body);
        safeArea.ScreenTitle(UIText.Menu("panel_play_event"), UIText.Menu("panel_tournament_subtitle"));
        // Has to be inactive, because Configure activates only the copies and the template would
        // otherwise show as an extra, empty button.
        panel.buttonTemplate = AddTournament(body.ScrollBody(32, above: 20).Child("Tournament", active: false).PreferredSize(1041, 552));
        // Lies in the safe area and not in the scroll body, so it doesn't move when the buttons
        // scroll.
        var filler = safeArea.Child("Company").Fill();
        filler.AddHost("win", 562, 1900);
        filler.Child("Next").At(112, 1970, 900, 60).Text(UIText.Menu("panel_tournament_next"), TextStyles.OnPicture);
        panel.filler = filler.Object;
    }

    static TournamentPanelButton AddTournament(TemplateNode node)
    {
        node.Centered();
        node.Child("Ground").Rect(Anchor.TopLeft, 0, -150, 1041, 402).Panel();
        var plate = node.Child("Plate").Rect(Anchor.TopLeft, 0, 0, 1041, 300).Picture("kit/frames/plate_event", keepsShape: false);
        var mount = node.Child("Mount").Rect(Anchor.TopLeft, 12, -4, 280, 280);
        mount.Picture("kit/frames/mount");
        var picture = mount.Child("Picture").Rect(Anchor.Center, 0, 3, 200, 200);
        node.Child("Backing").Rect(Anchor.TopLeft, 304, -46, 660, 190).Frame("kit/frames/plate_text").RaycastTarget = false;
        var title = node.Child("Title").Rect(Anchor.TopLeft, 332, -58, 604, 92)
            .Text("", TextStyles.Display(66) with { Fill = CornerColors.Vertical(Color.White, Color.FromHex("#FFE9A8")) }, TextAlign.Left);
        title.UpperCase = true;
        var time = node.Child("Time").Rect(Anchor.TopLeft, 332, -150, 604, 68);
        time.Row(12, Alignment.MiddleLeft);
        time.Child("Icon").PreferredSize(58, 58).Picture("kit/icons/timer");
        var timeLeft = time.Child("Left").Text("", TextStyles.Display(44), TextAlign.Left);
        var countdown = time.Add<EventCountdown>(countdown => countdown.Text = timeLeft);

        var heading = node.Child("Heading").Rect(Anchor.TopLeft, 42, -372, 250, 100).Text(UIText.Menu("panel_tournament_rewards"), TextStyles.Label with { Size = 42 }, TextAlign.Left);
        heading.Wrap = true;
        // Takes the same band as the prize cards, from 322 down, and stays inactive until
        // SetupRewards finds that every battle is won.
        var allWon = node.Child("AllWon", active: false).Rect(Anchor.TopLeft, 42, -322, 830, 193);
        allWon.Row(24, Alignment.MiddleLeft);
        allWon.Child("Icon").PreferredSize(110, 110).Picture("kit/icons/trophy");
        allWon.Child("Text").Text(UIText.Menu("panel_play_complete"), TextStyles.Display(44) with { Fill = Color.FromHex("#FFE9A8") }, TextAlign.Left);
        // The length of this array is also the limit in SetupRewards. A fourth card would show a
        // fourth prize, but it would reach from x 832 to 992 and run into the arrow at 892.
        var rewards = new RewardPreviewCard[3];
        for (int i = 0; i < rewards.Length; i++)
        {
            // The cards start at x 304, 480 and 656, which leaves 16 between them.
            var rewardNode = node.Child("Reward").Rect(Anchor.TopLeft, 304 + i * 176, -322, 160, 193);
            // The card keeps its full layout of 249 by 300 and shrinks as a whole: times 0.64 that
            // is about 159 by 192, which fits this slot of 160 by 193.
            rewardNode.Transform.LocalScale = new(.64f, .64f, 1);
            rewards[i] = rewardNode.Child("Card").Rect(Anchor.TopLeft, 0, 0, 249, 300).PreviewCard();
        }
        node.Child("Arrow").Rect(Anchor.TopLeft, 892, -372, 96, 96).Picture("kit/icons/chevron_right");

        node.Add<TouchArea>();
        var button = node.Add<Button>().Sounds(UISoundManager.MenuAudio.ButtonSoundPositive);
        var tournament = node.Add<TournamentPanelButton>(tournament =>
        {
            (tournament.titleText, tournament.countdown, tournament.background, tournament.pictureHolder) = (title, countdown, plate, picture.UIRect);
            (tournament.rewardsHeading, tournament.allWon, tournament.rewards, tournament.button) = (heading.Object, allWon.Object, rewards, button);
        });
        button.Calls.Add(tournament.GoToMap);
        return tournament;
    }
}
