/*
 * Checks dialogue lines on their way from the localised texts to the screen: how keys and
 * attributes become lines, how queued lines pass through boxes, and how a text rolls out. The
 * constructor puts a small Strings.xml into the test's resources and builds the generator on it,
 * which the first two tests use. The other tests write their texts in code and show them in a
 * service scene of their own, where they control the time by steps and seconds.
 */
using System.Globalization;
using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;
using Vell.Game.Services;
using Vell.Tests.Menu;

namespace Vell.Tests.Dialogue;

public sealed class DialogLineTests : IDisposable
{
    // The line slow_2 has an invalid duration, which is logged as an error.
    readonly TestWorld test = new() { ExpectsErrors = true };
    /// <summary>
    /// Kept because one test changes the culture, which would otherwise stay in force for later
    /// tests on the same thread. Dispose puts it back.
    /// </summary>
    readonly CultureInfo culture = CultureInfo.CurrentCulture;
    readonly LocalizedDialogGenerator generator;

    public DialogLineTests()
    {
        // The resources have to be replaced before the provider below is created, since it reads
        // them in its constructor. The hardcoded language "en" matches the folder in the path.
        test.World.Resources = new(new TestContent(("Localization/en/Strings.xml", """
            <strings><dialogue>
              <a_08 char_id="vell">1</a_08><a_09 show="true" char_id="isha" avatar_pos="right">2</a_09><a_10 show="True">3</a_10>
              <b_99>1</b_99><b_100>2</b_100><single>1</single><open_>1</open_><text_x>1</text_x>
              <slow_1 durationLimit="0.5" block_advancement="istrue">1</slow_1><slow_2 durationLimit="soon">2</slow_2>
            </dialogue></strings>
            """)));
        var language = new LocalizationLanguageProvider(new VellLanguageMapper(), new LanguageServiceHardcoded("en"));
        var parser = new GeneralLocalizationXMLParser();
        // The constructor loads the texts into the parser.
        _ = new ResourcesXMLDocProvider(parser, new LocalizationMapper("Localization"), language);
        generator = new(new(parser, resourceLoader: null!));
    }

    public void Dispose()
    {
        CultureInfo.CurrentCulture = culture;
        test.Dispose();
    }

    /// <summary>
    /// The number is counted up with its leading zeros, so a_08 leads to a_09 and a_10, and b_99 to
    /// b_100, until a key is missing. A key without a number gives one line. A required attribute
    /// filters without ending the sequence: a_08 has no "show", yet a_09 still follows.
    /// </summary>
    [Theory]
    [InlineData("a_08", null, "a_08 a_09 a_10")]
    [InlineData("a_09", null, "a_09 a_10")]
    [InlineData("a_08", "show", "a_09")]    // "True" with a capital letter isn't recognised
    [InlineData("b_99", null, "b_99 b_100")]
    [InlineData("single", null, "single")]
    [InlineData("open_", null, "open_")]
    [InlineData("text_x", null, "text_x")]
    [InlineData("missing_1", null, "")]
    [InlineData(null, null, "")]
    public void Dialogue_lines_follow_each_other_by_the_number_at_the_end_of_their_key(string? startKey, string? requiredAttribute, string expectedKeys) =>
        Assert.Equal(expectedKeys, string.Join(' ', generator.Generate(startKey, inQueue: null!, requiredAttribute).Select(line => line.LocalizationId)));

    [Fact]
    public void Dialogue_attributes_are_read_in_the_same_way_whatever_the_culture_of_the_device()
    {
        // Italian has a decimal comma, but the texts have a decimal point.
        CultureInfo.CurrentCulture = new("it");
        // In Italian the point separates thousands, so a parser that used the culture of the
        // device could read "0.5" as 5.
        var slowLines = generator.Generate("slow_1", inQueue: null!);
        // "soon" is no number.
        Assert.Equal([.5f, null], slowLines.Select(line => line.DurationLimitAfterRollout));
        // Every value that contains "true" counts as true.
        Assert.True(slowLines[0].BlocksAdvancement);
        // The side is null if only the character is given, and the whole portrait is null if there
        // is no character, as in a_10.
        Assert.Equal([new("vell", null), new("isha", "right"), null], generator.Generate("a_08", inQueue: null!).Select(line => line.PortraitId));
    }

    [Fact]
    public void Lines_for_two_dialogue_boxes_are_shown_in_order_across_both()
    {
        using var scene = new TestServiceScene();
        var (firstBox, secondBox) = (CreateBox(), CreateBox());
        // The fourth line is for the first box, which is free after the second line. It must still
        // wait until the other box has shown the third.
        var queuedLines = new[] { (Box: firstBox, Text: "1"), (Box: firstBox, Text: "2"), (Box: secondBox, Text: "3"), (Box: firstBox, Text: "4") }
            .Select(line => new LocalizedDialogLine("") { InQueue = line.Box, MarkupText = new(line.Text) }).Enqueue();
        string displayedText = "";
        // The limit of 600 steps makes the test fail rather than hang if the lines never finish.
        for (int i = 0; i < 600 && !queuedLines.HasFinished.IsResolved(); i++)
        {
            foreach (var queue in (DialogQueue[])[firstBox, secondBox])
            {
                string text = queue.LatestDisplayedPayload is { } payload && payload.Information.TryResolve<DialogMarkupText>(out var line) ? line.Text : "";
                // A line stays for many steps but is added once, as the text then already ends
                // with it. An empty text adds nothing, since every string ends with it. If the
                // first box still reported "2" after "3", the result would contain "1232" and the
                // test would fail.
                if (!displayedText.EndsWith(text)) displayedText += text;
                queue.TryAdvanceNow();
            }
            scene.Test.Step();
        }
        Assert.Equal("1234", displayedText);
        Assert.False(firstBox.IsVisible.Current || secondBox.IsVisible.Current);

        DialogQueue CreateBox() => scene.Services.Instantiator.CopyWithContext<DialogQueue>(scene.Test.World.Resources.Load<SceneObject>("Prefabs/Dialog/DialogBox"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_continue_arrow_appears_once_the_whole_line_is_shown(bool isSkipped)
    {
        using var scene = new TestServiceScene();
        var box = scene.Services.Instantiator.CopyWithContext<DialogQueue>(scene.Test.World.Resources.Load<SceneObject>("Prefabs/Dialog/DialogBox"));
        // The arrow is looked up while it may still be hidden, so inactive objects are included.
        var arrow = box.Object.GetInChildren<ContinueMark>(includeInactive: true)!.mark;
        // At 40 letters per second, the line takes 1.5 seconds.
        new[] { new LocalizedDialogLine("") { InQueue = box, MarkupText = new(new string('a', 60)) } }.Enqueue();
        scene.Test.Step(2);
        if (isSkipped) box.TryAdvanceNow();
        scene.Test.RunSeconds(.8);
        // After about .8 seconds only some 32 of the 60 letters are out, so the arrow is there
        // only if the rollout was skipped. Two seconds later the line is complete in both cases.
        Assert.Equal(isSkipped, arrow.IsActive);
        scene.Test.RunSeconds(2);
        Assert.True(arrow.IsActive);
    }

    [Fact]
    public void A_text_appears_letter_by_letter_and_can_be_completed_at_once()
    {
        using var scene = new TestServiceScene();
        var label = scene.Scene.Create("Text").Add<Label>();
        var writer = scene.Scene.Create("Writer").Add<TextDisplayer>(writer => writer.message = label);
        // At 40 letters per second, the last of 41 letters appears after 1 second.
        var rollout = writer.Populate(new("<b>" + new string('a', 41) + "</b>"));
        // The first letter is visible at once, before any step. That is why 41 letters take 40
        // intervals, and why about 21 are visible after half a second. The bold tags don't count
        // as letters.
        Assert.Equal(1, label.MaxVisibleCharacters);
        scene.Test.RunSeconds(.5);
        Assert.InRange(label.MaxVisibleCharacters, 20, 22);
        Assert.True(rollout.IsPending());
        scene.Test.RunSeconds(.55);
        Assert.True(rollout.IsResolved());

        const string NextText = "another one";
        var nextRollout = writer.Populate(new(NextText));
        // Completes the second text long before its time. One step later the promise is resolved
        // and all letters are visible.
        writer.FinishRollout();
        scene.Test.Step();
        Assert.True(nextRollout.IsResolved());
        Assert.Equal(NextText.Length, label.MaxVisibleCharacters);
        // An empty text has nothing to roll out, so it is finished without a step.
        Assert.True(writer.Populate(new("")).IsResolved());
    }
}
