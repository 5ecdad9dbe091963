using Vell.Framework.Localization;

namespace Vell.App;

/// <summary>Shows a tip on the loading screen, another one each time.</summary>
sealed class LoadingTip : Component
{
    const string KeyPrefix = "loading_tip_";

    [Authored] internal Label text = null!;
    [InjectOptional] readonly LocalizationLanguageProvider? language;
    string[]? tips;
    int nextIndex;

    protected override void Activated()
    {
        if (language == null) return;
        if (tips == null)
        {
            tips = [.. StartTexts.Read(World, language).Descendants().Where(static entry => entry.Name.LocalName.StartsWith(KeyPrefix)).Select(static entry => entry.Value)];
            // Chosen by the clock, so that not every run of the game begins with the same tip.
            nextIndex = World.Time.UtcNow.Second;
        }
        text.Text = tips[nextIndex++ % tips.Length];
    }
}
