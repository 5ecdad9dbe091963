using Vell.Framework.Localization;

namespace Vell.App;

/// <summary>Shows a tip on the loading screen, another one each time.</summary>
sealed class LoadingTip : Component
{
    const string Prefix = "loading_tip_";

    [Authored] internal Label text = null!;
    [InjectOptional] readonly LocalizationLanguageProvider? language;
    string[]? tips;
    int next;

    protected override void Activated()
    {
        if (language == null) return;
        if (tips == null)
        {
            tips = [.. StartTexts.Read(World, language).Descendants().Where(static text => text.Name.LocalName.StartsWith(Prefix)).Select(static text => text.Value)];
            next = World.Time.UtcNow.Second;
        }
        text.Text = tips[next++ % tips.Length];
    }
}
