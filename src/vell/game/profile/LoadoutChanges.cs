namespace Vell.Game.Profile;

/// <summary>What the server has not heard yet of a team.</summary>
sealed class LoadoutChanges(IReadOnlyList<ISlot> slots)
{
    // Taken before the player's first change: until then the team is the one that came from the server.
    List<string>? lastSent;

    public void Change(Action change)
    {
        lastSent ??= TakeSnapshot();
        change();
    }

    /// <summary>The whole team, an empty text for an empty slot; nothing when it is as the server knows it.</summary>
    public IReadOnlyList<string> TakeIfChanged()
    {
        if (lastSent == null) return [];
        var team = TakeSnapshot();
        if (team.SequenceEqual(lastSent)) return [];
        return lastSent = team;
    }

    List<string> TakeSnapshot() => [.. slots.Select(slot => slot.SlottedItem)];
}
