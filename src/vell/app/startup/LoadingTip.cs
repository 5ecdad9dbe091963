using Vell.Framework.Localization;

namespace Vell.App;

/// <summary>Shows a tip on the loading screen. Loading often takes only a second, so the same tip is shown again until there was enough time to read it.</summary>
sealed class LoadingTip : Component
{
    const string KeyPrefix = "loading_tip_";
    const float ReadingSeconds = 4;

    [Authored] internal Label text = null!;
    [InjectOptional] readonly LocalizationLanguageProvider? language;
    string[]? tips;
    int index;
    float secondsShown;

    protected override void Activated()
    {
        if (language == null) return;
        if (tips == null)
        {
            tips = [.. StartTexts.Read(World, language).Descendants().Where(static entry => entry.Name.LocalName.StartsWith(KeyPrefix)).Select(static entry => entry.Value)];
            // Chosen by the clock, so that not every run of the game begins with the same tip.
            index = World.Time.UtcNow.Second;
        }
        if (secondsShown >= ReadingSeconds) (index, secondsShown) = (index + 1, 0);
        text.Text = tips[index % tips.Length];
    }

    protected override void Frame() => secondsShown += World.Time.UnscaledDelta;
}
