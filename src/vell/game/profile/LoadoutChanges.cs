namespace Vell.Game.Profile;

/// <summary>Tracks the changes to a team that the server doesn't know yet.</summary>
sealed class LoadoutChanges(IReadOnlyList<ISlot> slots)
{
    // Captured before the player's first change. Until then the team is as the server sent it.
    List<string>? lastSent;

    public void Change(Action change)
    {
        lastSent ??= TakeSnapshot();
        change();
    }

    /// <summary>Returns the whole team, with an empty string for each empty slot. Returns an empty list if the server already knows this team.</summary>
    public IReadOnlyList<string> TakeIfChanged()
    {
        if (lastSent == null) return [];
        var team = TakeSnapshot();
        if (team.SequenceEqual(lastSent)) return [];
        return lastSent = team;
    }

    List<string> TakeSnapshot() => [.. slots.Select(slot => slot.SlottedItem)];
}
