using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

static class ChallengeTexts
{
    /// <summary>What is to be done.</summary>
    public static string Describe(this ITimedChallengeInfo challenge, LocalizationHelper texts) => Words.Content(challenge.LocalizedId).Localize(texts)
        .Replace("[#amount]", challenge.TargetCompletion.ToString(CultureInfo.InvariantCulture));
}
