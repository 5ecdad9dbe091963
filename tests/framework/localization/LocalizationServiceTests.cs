/*
 * Checks how localisation documents are merged, looked up and formatted, and how bad ones are left
 * out. Tests pass XML text through Documents to the parser, then read it back from the parser or
 * from a service built on it. Two tests set up a resource loader and a language provider instead,
 * and the last one gives the documents to the error parser. The world collects log entries, which
 * some tests inspect.
 */
using System.Xml.Linq;
using Vell.Engine.Testing;
using Vell.Framework.Localization;

namespace Vell.Framework.Tests.Localization;

public sealed class LocalizationServiceTests : IDisposable
{
    readonly TestWorld test = new() { ExpectsErrors = true };
    readonly GeneralLocalizationXMLParser parser = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void Later_documents_replace_texts_together_with_their_attributes()
    {
        parser.Consume(new Documents(
            """<t><menu><play side="left">Play</play><team>Team</team></menu><empty/></t>""",
            """<t><!-- new --><menu><play>Go <b>now</b></play></menu><general><yes>Yes</yes></general></t>"""));
        // These lookups need only texts, so no resource loader is given.
        var service = new LocalizationService(parser, resourceLoader: null!);

        Assert.Equal("Go now", service.GetLocalizedString("play", "menu"));
        // The second play element replaces the first as a whole, so side is gone; the text of its
        // nested b element is kept.
        Assert.Null(service.GetAttribute("side", "play", "menu"));
        // Without a category, the text is taken from "general".
        Assert.Equal("Yes", service.GetLocalizedString("yes", ""));
        // Keys are case-sensitive.
        Assert.Equal("~Team", service.GetLocalizedString("Team", "menu"));
        // The category exists but has no texts. The next one doesn't exist, which logs the error
        // checked below.
        Assert.Equal("~no", service.GetLocalizedString("no", "empty"));
        Assert.Equal("~no", service.GetLocalizedString("no", "nowhere"));
        Assert.Equal("Localization file does not contain the xml category 'nowhere'", test.Entries[^1].Text);
        Assert.Equal(LogType.Error, test.Entries[^1].Type);
    }

    [Fact]
    public void If_attributes_differ_only_by_namespace_the_last_one_counts()
    {
        parser.Consume(new Documents("""<t><menu><play xml:lang="en" lang="it">Play</play></menu></t>"""));

        Assert.Equal("it", parser.AttributeForKey("lang", "play", "menu"));
    }

    [Fact]
    public void The_parts_of_a_localised_resource_are_returned_in_numerical_order()
    {
        // Twelve parts give the names 10 and 11, which would come before 2 if sorted as text.
        test.World.Resources = new(new TestContent([.. Enumerable.Range(0, 12).Select(i => ($"Localization/en/Sheet/{i}.txt", $"{i}"))]));
        var loader = new LocalizationResourceLoader(new LocalizationMapper("Localization"), new(new LanguageMapper(), new LanguageServiceHardcoded("en")));

        var parts = loader.GetAllLocalizedResource("Sheet", typeof(TextResource)).Cast<TextResource>();
        Assert.Equal(Enumerable.Range(0, 12).Select(i => $"{i}"), parts.Select(part => part.Text));
    }

    [Theory]
    [InlineData("{0} of {1}", "2 of 3")]
    [InlineData("{0} of {1} and {2}", "{0} of {1} and {2}")]
    [InlineData("stray { brace", "stray { brace")]
    public void A_text_whose_placeholders_cannot_be_filled_is_shown_unchanged(string text, string expected)
    {
        parser.Consume(new Documents($"<t><menu><count>{text}</count></menu></t>"));

        // The values 2 and 3 fill {0} and {1}. There is none for {2}, so the whole text stays as
        // written, not just that placeholder.
        Assert.Equal(expected, new LocalizationService(parser, resourceLoader: null!).GetLocalizedString("count", "menu", "2", "3"));
    }

    [Theory]
    [InlineData("<t><menu>")]
    [InlineData("""<!DOCTYPE t [<!ENTITY a SYSTEM "file:///etc/hostname">]><t><menu><a>&a;</a></menu></t>""")]
    public void An_invalid_localisation_document_does_not_affect_the_others(string invalidDocument)
    {
        // The invalid document comes first, so the test also shows that parsing goes on after it.
        parser.Consume(new Documents(invalidDocument, "<t><menu><play>Play</play></menu></t>"));

        Assert.Equal(["Play"], parser.AllStrings());
        Assert.Single(test.Entries, entry => entry.Type == LogType.Error);
    }

    [Fact]
    public void Upper_case_follows_the_rules_of_the_players_language()
    {
        // The constructor sets the culture of the current world.
        _ = new LocalizationLanguageProvider(new LanguageMapper(), new LanguageServiceHardcoded("tr"));
        // Turkish has two letters i: dotted i becomes İ, dotless ı becomes I.
        Assert.Equal("UZAYLINI DEĞİŞTİR", "Uzaylını değiştir".ToUpper(World.Current.Typography.Culture));
    }

    [Fact]
    public void Errors_without_texts_of_their_own_show_the_generic_ones()
    {
        var errors = new LocalizationErrorXMLParser([new Documents(
            "<t><Error><generic><title>Oops</title><message>Again?</message></generic>"
            + "<System.TimeoutException><Message>Too slow</Message></System.TimeoutException></Error></t>")]);

        // The entry for the exception's type has only a message, so the title comes from the
        // generic texts; the third value has no text in either.
        Assert.Equal(new("Oops", "Too slow", ""), errors.GetErrorAlertData(new TimeoutException()));
        // Without any document, the generic texts are built-in placeholders like this one.
        Assert.Equal("~messageUndefined", new LocalizationErrorXMLParser([]).GetErrorAlertData(new TimeoutException()).message);
    }

    sealed class Documents(params string[] texts) : ILocalizationXMLDocProvider
    {
        /// <summary>
        /// TryParse gives null for an invalid text, and OfType drops it. The query is lazy, so each
        /// enumeration parses the texts, and logs their errors, again.
        /// </summary>
        IEnumerable<XDocument> ILocalizationXMLDocProvider.Documents =>
            texts.Select(text => LocalizationDocument.TryParse(text, "test")).OfType<XDocument>();
    }
}
