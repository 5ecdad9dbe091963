namespace Vell.Game.LiveEvents;

/// <summary>Something the player did that challenges may count.</summary>
public class ChallengeInformation;
