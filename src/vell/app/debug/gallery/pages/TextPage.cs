/*
 * Stacks a sample line for each text style from the top down, then shows below them a text that is
 * typed, one that shrinks and one that is cut off. AddLine advances the shared y after each line,
 * so the order of the calls is the order on the page. The typing is done by Typewriter, which
 * limits how many characters of a complete label are visible.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>All text styles, and texts that appear letter by letter, shrink or are cut off.</summary>
sealed class TextPage : GalleryPage
{
    public override string Name => "Text styles";

    public override void Build(TemplateNode page)
    {
        float y = 210;
        AddLine("VICTORY!", TextStyles.Victory, 140);
        AddLine("DEFEAT", TextStyles.Defeat, 140);
        AddLine("SCREEN TITLE", TextStyles.ScreenTitle, 110);
        AddLine("Section 1 234", TextStyles.Section, 80);
        AddLine("BUTTON", TextStyles.Button, 84);
        AddLine("Number 46", TextStyles.Number, 66);
        AddLine("Small number 32", TextStyles.SmallNumber, 54);
        AddLine("Counter 12,480", TextStyles.Counter, 66);
        AddLine("-128", TextStyles.Damage, 140);
        AddLine("Body: the relic bobs when an alien is near.", TextStyles.Body, 60);
        AddLine("Label: pale lilac, for what is less important", TextStyles.Label, 60);
        AddLine("Small print", TextStyles.Small, 50);
        AddLine("On a picture, with a soft shadow", TextStyles.OnPicture, 70);

        // The heights above add up to 1120, so y is now 210 + 1.25 * 1120 = 1610. A line added
        // above moves this text and both boxes down.
        var typedText = page.Child("Typed").At(62, y + 10, 1001, 120).Paragraph("One letter after the other, and each keeps its place from the start.", TextStyles.Body);
        typedText.Object.Add<Typewriter>();
        var shrunkBox = page.Child("Shrunk").At(62, y + 140, 480, 60);
        shrunkBox.Flat(new(0, 0, 0, .35f));
        shrunkBox.Child("Text").Fill().Text("Shrinks when the room is too small", TextStyles.Body);
        var cutBox = page.Child("Cut").At(582, y + 140, 480, 60);
        cutBox.Flat(new(0, 0, 0, .35f));
        // Box and style equal those of the shrinking text, so the difference comes from the two
        // settings below alone.
        var label = cutBox.Child("Text").Fill().Text("Ends with dots when it must keep its size", TextStyles.Body);
        (label.AutoSize, label.Overflow) = (false, TextOverflow.Ellipsis);

        void AddLine(string text, TextStyle style, float height)
        {
            page.Child(text).At(42, y, 1041, height).Text(text, style);
            // Leaves a gap of a quarter of the line's height: a line of 140 moves the next one
            // down by 175.
            y += height * 1.25f;
        }
    }

    /// <summary>Shows a text letter by letter, repeatedly.</summary>
    sealed class Typewriter : Component
    {
        const int LettersPerSecond = 25;

        /// <summary>
        /// The count follows from the clock, so no state is kept. A text of 60 letters repeats
        /// after 85 steps, or 3.4 seconds: steps 0 to 59 reveal it, and 60 to 84 exceed or equal
        /// its length and show it whole. The added 25 also keeps the divisor above zero for an
        /// empty text.
        /// </summary>
        protected override void Frame()
        {
            var label = Get<Label>()!;
            // The whole text stays for a second.
            label.MaxVisibleCharacters = (int)(World.Time.UnscaledNow * LettersPerSecond) % (label.CharacterCount + LettersPerSecond);
        }
    }
}
