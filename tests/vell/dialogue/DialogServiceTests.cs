/*
 * Checks the dialogue service together with the box it opens: who speaks a line and on which side,
 * how long the portrait stays, and how long a complete line can be read. The portrait tests go
 * through GetPortraitOfLine, which sets up a fight between two heroes, starts the dialogue and
 * reads the portrait from the payload on display. The other two tests start a story dialogue
 * without a fight and advance it step by step, as an impatient player would.
 */
using Kestra.Vantrel.Dialog;
using Vell.App.Debug;
using Vell.Framework.Localization;
using Vell.Game.Dialogue;
using Vell.Game.WorldMap;
using Vell.Tests.Menu;

namespace Vell.Tests.Dialogue;

public class DialogServiceTests
{
    // The line belongs to Brann. With the side "auto", the dialogue box decides later where the portrait stands.
    [Theory]
    [InlineData("isha", "brann", "brann", "right")]      // speaks from the side on which he fights
    [InlineData("brann", "brann", "brann", "left")]
    [InlineData("isha", "vell", "brann", "auto")]
    public void A_speaker_who_takes_part_in_the_fight_stands_on_his_own_side(
        string leftHero, string rightHero, string expectedSpeaker, string expectedSide) =>
        Assert.Equal(new(expectedSpeaker, expectedSide), GetPortraitOfLine("brann_begin_a_01", leftHero, rightHero));

    // The line belongs to the main character.
    [Theory]
    [InlineData("isha", "isha")]
    [InlineData("sorrel", "vell")]      // otherwise she would talk to herself
    public void The_main_character_is_the_players_hero_or_Vell_if_the_opponent_is_the_same_hero(string playersHero, string expectedSpeaker) =>
        Assert.Equal(new(expectedSpeaker, "left"), GetPortraitOfLine("ember_run_08_start_02", playersHero, rightHero: "sorrel"));

    [Fact]
    public void The_portrait_of_a_speaker_stays_until_the_dialogue_box_is_hidden()
    {
        using var scene = new TestServiceScene();
        DialogueServices.Install(scene.Services, scene.Scene.Create("Dialogue").Transform).Resolve<VellDialogService>()
            .StartDialog("story_tr2_01_unlock_01", allowEnvironmentBg: true);
        var queue = scene.Scene.Find<DialogQueue>()!;
        // The object is fetched while the dialogue runs, so the test can still look at it after
        // the box is hidden.
        var speaker = scene.Scene.Find<DialogPortraitDisplayer>()!.PortraitParent.Object;
        while (queue.CurrentState.Current != DialogQueueState.BecomingHidden)
        {
            // Advancing in each step takes the dialogue through its lines to the moment when the
            // box begins to hide.
            queue.TryAdvanceNow();
            scene.Test.Step();
        }
        // The portrait must not vanish while the box is still fading out, only once the state is
        // Hidden.
        Assert.True(speaker.IsActive);
        while (queue.CurrentState.Current != DialogQueueState.Hidden) scene.Test.Step();
        Assert.False(speaker.IsActive);
    }

    [Fact]
    public void A_complete_line_stays_for_at_least_ten_frames_however_quickly_the_player_taps()
    {
        using var scene = new TestServiceScene();
        DialogueServices.Install(scene.Services, scene.Scene.Create("Dialogue").Transform).Resolve<VellDialogService>()
            .StartDialog("story_bt4_08_night_01", allowEnvironmentBg: true);
        var queue = scene.Scene.Find<DialogQueue>()!;
        var text = scene.Scene.Find<TextDisplayer>()!.message;
        // Remembers the first line. The loop below ends when the box displays another payload.
        var line = queue.LatestDisplayedPayload;
        int completeFrames = 0;
        while (queue.LatestDisplayedPayload == line)
        {
            queue.TryAdvanceNow();
            scene.Test.Step();
            // A line counts as complete when no letter is held back. The check for a non-empty
            // text is needed because an empty label has 0 of 0 letters visible and would count
            // too.
            if (text.Text.Length > 0 && text.MaxVisibleCharacters >= text.CharacterCount) completeFrames++;
        }
        // Ten frames is the time guaranteed for reading. The upper bound shows that the taps do
        // advance the dialogue soon after that.
        Assert.InRange(completeFrames, 10, 30);
    }

    /// <summary>Shows the line before a fight between the two heroes, and returns the speaker and the side of the portrait.</summary>
    static CharacterPortraitId? GetPortraitOfLine(string key, string leftHero, string rightHero)
    {
        // A new scene for each call keeps the fight of one case from reaching the next.
        using var scene = new TestServiceScene();
        var database = scene.Services.Resolve<VellScriptableDatabase>();
        var heroes = new CharacterInstanceRecipe.FactoryFromBase(
            new(scene.Services.Resolve<GameConstantsScriptable>()), scene.Services.Resolve<LocalizationHelper>());
        // The fight is bound before the dialogue services are installed, so that it is in place
        // when the service chooses the speaker and the side.
        scene.Services.Bind<IEncounterInstance>().ToInstance(new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: null, sceneToAbortTo: null),
            LeftTeam = CreateTeam(leftHero),
            RightTeam = CreateTeam(rightHero),
        });
        var service = DialogueServices.Install(scene.Services, scene.Scene.Create("Dialogue").Transform).Resolve<VellDialogService>();
        service.StartDialog(key, allowEnvironmentBg: true);
        // The first line is on display right after StartDialog, so no step is needed before
        // reading it.
        var information = scene.Scene.Find<DialogQueue>()!.LatestDisplayedPayload!.Value.Information;
        Assert.True(information.TryResolve<EnvironmentBackgroundId>(out var background));
        // The line names no place behind the speakers.
        Assert.Equal(new("auto", "auto"), background);
        // The portrait is looked up as optional because a line can have none. The result is null
        // then, and not an error.
        return information.TryResolve<CharacterPortraitId>(out var id, optional: true) ? id : null;

        // Builds a team of one hero without aliens. The hero's name must exist in the database, as
        // the result of the lookup is used without a check.
        EncounterTeam CreateTeam(string hero) => new(
            difficulty: 0, [new(heroes.Create(database.GetCharacterBase(hero)!, starTier: 1, level: 1, boostLevels: null), aiProfiles: null, swapLogic: null)], aliens: []);
    }
}
