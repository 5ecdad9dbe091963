namespace Vell.Legacy.Arena;

/// <summary>Decides for a leader whom the computer plays.</summary>
public sealed class AIBrains(IAIProfile aiProfile)
{
    public IAIProfile AiProfile => aiProfile;

    public sealed class Factory : Factory<IAIProfile, AIBrains>;
}
