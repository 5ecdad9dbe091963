using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>The computer's turn: it uses a technique if one is ready. Otherwise it makes the matches that its leader's brain chooses, ever faster.</summary>
public sealed class AITurnController : BaseTurnController
{
    const float FirstDelay = .4f, ShortestDelay = .05f, Acceleration = 1.25f;
    const float Hesitation = 1.5f;
    const float PauseAtEnd = 1;

    /// <summary>The computer hesitates only if at least this many matches are still to come, and then once in this many times.</summary>
    const int HesitatesBefore = 6, HesitatesOnceIn = 50;

    [Inject] readonly CVXMatchProcessor matchProcessor = null!;
    [Inject] readonly ResponderRunTechnique.Factory abilityFactory = null!;

    protected override IPromise<LaunchChoice> PrepareLaunch() => new Deferred<LaunchChoice>().Resolve(FirstChoice());

    protected override IEnumerator PrepareTurn()
    {
        var group = CurrentTork.CombatAbilityGroup;
        group.ConfigurePreMatchPhase();
        var usable = group.CombatAbilities.Where(static technique => technique.Usable.Current).ToList();
        if (usable.Count > 0) abilityFactory.Create(usable[World.Random.Range(0, usable.Count)]);
        else yield return PlayMatches(ControlledTeam.CurrentCombatCharacter!.Brains.CreateMatches());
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
