namespace Vell.Framework.Presentation;

/// <summary>Counts the notches by which a mouse wheel turns. Touchpads send fractions of a notch, and a slow frame can contain several notches.</summary>
struct WheelNotches
{
    float incompleteNotch;

    /// <summary>Adds to the rotation. Returns the number of notches that have become complete, which is negative if the wheel turns back.</summary>
    public int Turn(float scroll)
    {
        incompleteNotch = incompleteNotch * scroll < 0 ? scroll : incompleteNotch + scroll;
        int notches = (int)incompleteNotch;
        incompleteNotch -= notches;
        return notches;
    }
}
