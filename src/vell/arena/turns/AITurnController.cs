using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>The computer's turn: it uses a technique if one is ready. Otherwise it makes the matches that its hero's brain chooses, ever faster.</summary>
public sealed class AITurnController : BaseTurnController
{
    /// <summary>The pause after a match, in seconds. After each match it is divided by the acceleration.</summary>
    const float FirstDelay = .4f, ShortestDelay = .05f, Acceleration = 1.25f;

    /// <summary>In seconds.</summary>
    const float Hesitation = 1.5f, PauseAtEnd = 1;

    /// <summary>
    /// The computer hesitates only if at least this many matches are still to come, and then once in this many times.
    /// As <see cref="AIBrains"/> creates fewer matches in a turn, it never does at the moment.
    /// </summary>
    const int HesitatesBefore = 6, HesitatesOnceIn = 50;

    [Inject] readonly CVXMatchProcessor matchProcessor = null!;

    /// <summary>Creates logic that uses a technique at once.</summary>
    [Inject] readonly ResponderRunTechnique.Factory abilityFactory = null!;

    protected override IPromise<LaunchChoice> PrepareLaunch() => new Deferred<LaunchChoice>().Resolve(FirstChoice());

    protected override IEnumerator PrepareTurn()
    {
        var group = CurrentTork.CombatAbilityGroup;
        group.ConfigurePreMatchPhase();
        var usable = group.CombatAbilities.Where(static technique => technique.Usable.Current).ToList();
        if (usable.Count > 0) abilityFactory.Create(usable[World.Random.Range(0, usable.Count)]);
        else yield return PlayMatches(ControlledTeam.CurrentCombatCharacter!.Brains.CreateMatches());
        // Disables the techniques again.
        group.ConfigureMatchPhase();
        yield return new WaitSeconds(PauseAtEnd);
    }

    IEnumerator PlayMatches(IReadOnlyList<AIMatchInfo> matches)
    {
        float delay = FirstDelay;
        for (int i = 0; i < matches.Count; i++)
        {
            matchProcessor.ProcessMatch(matches[i].tileMatched, matches[i].timesMatched);
            bool hesitates = matches.Count - i - 1 >= HesitatesBefore && World.Random.Range(0, HesitatesOnceIn) == 0;
            yield return new WaitSeconds(hesitates ? Hesitation : delay);
            delay = MathF.Max(delay / Acceleration, ShortestDelay);
        }
    }
}
