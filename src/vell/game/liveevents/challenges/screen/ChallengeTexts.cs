using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

static class ChallengeTexts
{
    /// <summary>Returns the localised task with its number of times.</summary>
    public static string Describe(this ITimedChallengeInfo challenge, LocalizationHelper texts) => UIText.Content(challenge.LocalizedId).Localize(texts)
        .Replace("[#amount]", challenge.TargetCompletion.ToString(CultureInfo.InvariantCulture));
}
