using System.Globalization;
using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;
using Vell.Game.Services;
using Vell.Tests.Menu;

namespace Vell.Tests.Dialogue;

public sealed class DialogLineTests : IDisposable
{
    readonly TestWorld test = new() { ExpectsErrors = true };
    readonly CultureInfo culture = CultureInfo.CurrentCulture;
    readonly LocalizedDialogGenerator generator;

    public DialogLineTests()
    {
        test.World.Resources = new(new TestContent(("Localization/en/Strings.xml", """
            <strings><dialogue>
              <a_08 char_id="vell">1</a_08><a_09 show="true" char_id="isha" avatar_pos="right">2</a_09><a_10 show="True">3</a_10>
              <b_99>1</b_99><b_100>2</b_100><single>1</single><open_>1</open_><text_x>1</text_x>
              <slow_1 durationLimit="0.5" block_advancement="istrue">1</slow_1><slow_2 durationLimit="soon">2</slow_2>
            </dialogue></strings>
            """)));
        var language = new LocalizationLanguageProvider(new VellLanguageMapper(), new LanguageServiceHardcoded("en"));
        var parser = new GeneralLocalizationXMLParser();
        _ = new ResourcesXMLDocProvider(parser, new LocalizationMapper("Localization"), language);
        generator = new(new(parser, null!));
    }

    public void Dispose()
    {
        CultureInfo.CurrentCulture = culture;
        test.Dispose();
    }

    [Theory]
    [InlineData("a_08", null, "a_08 a_09 a_10")]
    [InlineData("a_09", null, "a_09 a_10")]
    [InlineData("a_08", "show", "a_09")]
    [InlineData("b_99", null, "b_99 b_100")]
    [InlineData("single", null, "single")]
    [InlineData("open_", null, "open_")]
    [InlineData("text_x", null, "text_x")]
    [InlineData("missing_1", null, "")]
    [InlineData(null, null, "")]
    public void Lines_follow_each_other_by_number(string? start, string? only, string expected) =>
        Assert.Equal(expected, string.Join(' ', generator.Generate(start, null!, only).Select(line => line.LocalizationId)));

    [Fact]
    public void Attributes_say_how_a_line_behaves_on_every_device()
    {
        CultureInfo.CurrentCulture = new("it");
        var slow = generator.Generate("slow_1", null!);
        Assert.Equal([.5f, null], slow.Select(line => line.DurationLimitAfterRollout));
        Assert.True(slow[0].BlocksAdvancement);
        Assert.Equal([new("vell", null), new("isha", "right"), null], generator.Generate("a_08", null!).Select(line => line.PortraitId));
    }

    [Fact]
    public void Two_boxes_take_turns()
    {
        using var scene = new TestServiceScene();
        var (one, other) = (Box(), Box());
        var all = new[] { (one, "1"), (one, "2"), (other, "3"), (one, "4") }
            .Select(line => new LocalizedDialogLine("") { InQueue = line.Item1, MarkupText = new(line.Item2) }).Enqueue();
        string shown = "";
        for (int i = 0; i < 600 && !all.HasFinished.IsResolved(); i++)
        {
            foreach (var queue in (DialogQueue[])[one, other])
            {
                string text = queue.LatestDisplayedPayload is { } payload && payload.Information.TryResolve<DialogMarkupText>(out var line) ? line.Text : "";
                if (!shown.EndsWith(text)) shown += text;
                queue.TryAdvanceNow();
            }
            scene.Test.Step();
        }
        Assert.Equal("1234", shown);
        Assert.Equal((false, false), (one.IsVisible.Current, other.IsVisible.Current));

        DialogQueue Box() => scene.Services.Instantiator.CopyWithContext<DialogQueue>(scene.Test.World.Resources.Load<SceneObject>("Prefabs/Dialog/DialogBox"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_arrow_asks_for_a_tap_once_the_whole_line_is_there(bool isSkipped)
    {
        using var scene = new TestServiceScene();
        var box = scene.Services.Instantiator.CopyWithContext<DialogQueue>(scene.Test.World.Resources.Load<SceneObject>("Prefabs/Dialog/DialogBox"));
        var arrow = box.Object.GetInChildren<ContinueMark>(includeInactive: true)!.mark;
        new[] { new LocalizedDialogLine("") { InQueue = box, MarkupText = new(new string('a', 60)) } }.Enqueue();
        scene.Test.Step(2);
        if (isSkipped) box.TryAdvanceNow();
        scene.Test.Seconds(.8);
        Assert.Equal(isSkipped, arrow.IsActive);
        scene.Test.Seconds(2);
        Assert.True(arrow.IsActive);
    }

    [Fact]
    public void A_text_is_written_letter_by_letter_and_ends_at_once_on_request()
    {
        using var scene = new TestServiceScene();
        var label = scene.Scene.Create("Text").Add<Label>();
        var writer = scene.Scene.Create("Writer").Add<TextDisplayer>(writer => writer.message = label);
        var done = writer.Populate(new("<b>" + new string('a', 41) + "</b>"));
        Assert.Equal(1, label.MaxVisibleCharacters);
        scene.Test.Seconds(.5);
        Assert.InRange(label.MaxVisibleCharacters, 20, 22);
        Assert.True(done.IsPending());
        scene.Test.Seconds(.55);
        Assert.True(done.IsResolved());

        var next = writer.Populate(new("another one"));
        writer.FinishRollout();
        scene.Test.Step();
        Assert.Equal((true, 11), (next.IsResolved(), label.MaxVisibleCharacters));
        Assert.True(writer.Populate(new("")).IsResolved());
    }
}
