using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>The points that a team has won in a match so far. A burst counts double.</summary>
public sealed class EncounterScore
{
    readonly DiscernibleStruct<int> totalScore = new(), numberOfBurstFinishes = new(), numberOfStaminaFinishes = new(),
        numberOfStabilityFinishes = new(), numberOfDraws = new();

    public IDiscernibleValue<int> TotalScore => totalScore;
    public IDiscernibleValue<int> NumberOfBurstFinishes => numberOfBurstFinishes;
    public IDiscernibleValue<int> NumberOfStaminaFinishes => numberOfStaminaFinishes;

    /// <summary>Counts the bouts in which the opponent was pushed out of the ring.</summary>
    public IDiscernibleValue<int> NumberOfStabilityFinishes => numberOfStabilityFinishes;
    public IDiscernibleValue<int> NumberOfDraws => numberOfDraws;

    public void AddBurstFinish(int amount) => Add(numberOfBurstFinishes, amount);
    public void AddStaminaFinish(int amount) => Add(numberOfStaminaFinishes, amount);
    public void AddRingOutFinish(int amount) => Add(numberOfStabilityFinishes, amount);
    public void AddDraw(int amount) => Add(numberOfDraws, amount);

    void Add(DiscernibleStruct<int> count, int amount)
    {
        count.UpdateValue(count.Current + amount);
        totalScore.UpdateValue(2 * numberOfBurstFinishes.Current + numberOfStabilityFinishes.Current + numberOfStaminaFinishes.Current);
    }
}
