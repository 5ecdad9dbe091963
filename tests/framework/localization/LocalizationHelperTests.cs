/*
 * Checks how durations, deadlines, labels and images are turned into localised output, with
 * Italian as the language. The constructor puts a text document into the world's resources, lets
 * the document provider feed it to the parser, and builds the service and the helper on top, so
 * the tests use the real lookup path. StoppedClock fixes the current time, which makes countdowns
 * predictable. ItalianSprites replaces the resource loader in the image test.
 */
using Vell.Engine.Testing;
using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Localization;

public sealed class LocalizationHelperTests : IDisposable
{
    // The brace in time_s must not be taken for a format placeholder.
    const string Texts = """
        <t><menu><time_d>d</time_d><time_h>h</time_h><time_m>m</time_m><time_s>{s</time_s>
        <time_available_for>for [#duration]</time_available_for><time_available_until>until [#duration]</time_available_until>
        <time_starts_in>in [#duration]</time_starts_in><time_starts_on>on [#duration]</time_starts_on>
        <two_lines>one\ntwo</two_lines></menu></t>
        """;

    readonly TestWorld test = new() { ExpectsErrors = true };
    readonly LocalizationService service;
    readonly LocalizationHelper helper;

    public LocalizationHelperTests()
    {
        var language = new LocalizationLanguageProvider(new LanguageMapper(), new LanguageServiceHardcoded("it"));
        // Must precede the document provider below, which loads Strings.xml from these resources
        // under the language's folder.
        test.World.Resources = new(new TestContent(("Localization/it/Strings.xml", Texts), ("Long.txt", "A [menu:two_lines], a [menu:none].")));
        var parser = new GeneralLocalizationXMLParser();
        // The constructor passes the texts to the parser.
        _ = new ResourcesXMLDocProvider(parser, new LocalizationMapper("Localization"), language);
        service = new(parser, new LocalizationResourceLoader(new LocalizationMapper("Localization"), language));
        helper = new(service, new StoppedClock(), new(language));
    }

    public void Dispose() => test.Dispose();

    // Days have two digits. A shortened duration gives up to two days in hours.
    [Theory]
    [InlineData(90061, false, "01d 1h 1m 1{s")]
    [InlineData(90061, true, "25h 1m 1{s")]
    [InlineData(86399.5f, false, "23h 59m 59{s")]
    [InlineData(7205, false, "2h 5{s")]
    [InlineData(60, false, "1m")]
    [InlineData(59.5, false, "59{s")]
    [InlineData(0.5, false, "0{s")]
    [InlineData(-5, false, "0{s")]
    [InlineData(172800, false, "02d")]
    [InlineData(172800, true, "48h")]
    [InlineData(86700, true, "24h 5m")]
    [InlineData(259200, true, "03d")]
    public void A_duration_leaves_out_units_that_are_0_and_can_be_shortened(float seconds, bool shorten, string expected) =>
        Assert.Equal(expected, helper.FormatForText(seconds, shorten));

    [Theory]
    [InlineData(72, "until 4 maggio", "on 4 maggio")]
    [InlineData(60, "until 3 maggio", "on 4 maggio")]      // midnight between 3 and 4 May
    [InlineData(47, "for 47:00:00", "in 47:00:00")]
    [InlineData(-1, "for 0:00:00", "in 0:00:00")]
    public void The_last_2_days_before_an_end_or_a_start_are_shown_as_a_countdown(int hoursFromNow, string textForEnd, string textForStart)
    {
        // Now is noon on 1 May, so 60 hours later is midnight at the start of 4 May. An end at
        // that moment names 3 May, the last day that is fully included, while a start names 4 May.
        // Negative spans are shown as zero.
        var time = StoppedClock.Now.AddHours(hoursFromNow);
        Assert.Equal((textForEnd, textForStart), (helper.FormatExpiryTime(time), helper.FormatStartTime(time)));
    }

    /// <summary>
    /// The default DateTime lies in the year 1, long before the clock's time, so the countdown
    /// stops at zero.
    /// </summary>
    [Fact]
    public void An_expiry_time_that_could_not_be_read_counts_as_past() => Assert.Equal("for 0:00:00", helper.FormatExpiryTime(default));

    [Fact]
    public void Labels_show_localised_texts_by_key()
    {
        // A missing text is shown as its key.
        Assert.Equal("~none", helper.GetLocalizedString("NONE", "menu"));
        test.World.Container.Bind<LocalizationHelper>().ToInstance(helper);
        test.World.Container.Bind<LocalizationService>().ToInstance(service);
        var label = test.Scene.Create("Panel").CreateChild("Label", isRect: true).Add<Label>();
        // The key is lower-cased before the lookup, so TWO_lines finds two_lines, just as NONE
        // became ~none above.
        var text = test.Scene.Create("Text").Add<LocalizedText>(text => (text.text, text.localizedID) = (label, "TWO_lines"));
        test.World.Container.Inject(text);
        test.Step();
        Assert.Equal("one\ntwo", label.Text);

        // Replaces keys in brackets within a longer text. Unlike the component above, it doesn't convert \n to a line break.
        var matched = test.Scene.Create("Matched").Add<LocalizedRegexMatchedText>(text =>
            (text.Text, text.TextSource, text.Pattern) = (label, test.World.Resources.Load<TextResource>("Long"), @"\[(?<category>\w+):(?<id>\w+)\]"));
        // Both components write to the same label, so the longer text replaces the first one.
        test.World.Container.Inject(matched);
        test.Step();
        // Text outside the matches stays, and each match is looked up by its category and id
        // groups.
        Assert.Equal(@"A one\ntwo, a ~none.", label.Text);
    }

    // The image's texture is called "sheet", so sprite "sheet_1" is slice 1 of it. The Italian sheet has only the slices 0 and 1.
    [Theory]
    [InlineData("banner", "it:banner")]
    [InlineData("sheet_1", "it:sheet 1")]
    [InlineData("sheet_7", "sheet_7")]
    [InlineData("unknown", "unknown")]
    public void Images_show_the_picture_for_the_language_or_else_their_own(string spriteName, string expected)
    {
        test.World.Container.Bind<LocalizationService>().ToInstance(new(new GeneralLocalizationXMLParser(), new ItalianSprites()));
        var image = test.Scene.Create("Panel").CreateChild("Image", isRect: true)
            .Add<Image>(image => image.Sprite = ItalianSprites.CreateSprite(spriteName, texture: "sheet"));
        // The picture is swapped while the copy is made; no frame runs before the check.
        test.World.Container.Instantiator.Copy(new SceneObject("Template").Add<GeneralLocalizedSprite>(localized => localized.sprite = image));

        Assert.Equal(expected, image.Sprite!.Name);
    }

    sealed class ItalianSprites : ILocalizationResourceLoader
    {
        public static Sprite CreateSprite(string name, string texture = "page") =>
            new(name, new PixelTexture(texture, 1, 1), new(0, 0, 1, 1), Vector2.One, Vector2.Zero);

        /// <summary>
        /// Finds a picture for any id except unknown, so sheet_7 keeps its own only because slice 7
        /// is outside the two slices.
        /// </summary>
        public object? GetLocalizedResource(string id, Type? type) => id == "unknown" ? null : CreateSprite("it:" + id);
        public IReadOnlyList<object> GetAllLocalizedResource(string id, Type? type) => [CreateSprite($"it:{id} 0"), CreateSprite($"it:{id} 1")];
    }

    sealed class StoppedClock : ITimeService
    {
        /// <summary>
        /// Serves as both local and UTC time, so there is no offset between them that could shift a
        /// date.
        /// </summary>
        public static readonly DateTime Now = new(2024, 5, 1, 12, 0, 0, DateTimeKind.Utc);

        public DateTime CurrentGlobalUTCDateTime => Now;
        public DateTime CurrentLocalDateTime => Now;
        public DateTime UnadjustedCurrentGlobalUTCDateTime => Now;
        public bool HasDebugTimeOverride => false;
        public event TimeChangedDelegate? TimeChanged { add { } remove { } }
        public R3.Observable<DateTime> ObservableGlobalUTCDateTime => R3.Observable.Empty<DateTime>();
        public void FireTick() { }
    }
}
