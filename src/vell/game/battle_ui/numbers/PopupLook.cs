namespace Vell.Game.BattleUi;

public enum PopupKind
{
    Blow,

    /// <summary>Buffs have made the hit stronger.</summary>
    StrongBlow,

    /// <summary>The target's defence has weakened the hit.</summary>
    BlockedBlow,
    Healing,

    /// <summary>A short text instead of a number.</summary>
    Word,
}

/// <summary>Distinguishes the kinds of popups by a sign and an animation. Colours and size are set separately.</summary>
public sealed class PopupLook : Component
{
    [Authored] internal WorldUIText text = null!;
    [Authored] internal Animator animator = null!;
    [Authored] internal SceneObject star = null!;

    public bool IsWord { get; private set; }

    /// <summary>Must be called before the text is set and animated.</summary>
    /// <param name="number">The text of the popup, without a sign.</param>
    public void Show(PopupKind kind, string number)
    {
        IsWord = kind == PopupKind.Word;
        // Damage of 0 gets no minus sign.
        string minus = number.StartsWith('0') ? "" : "-";
        text.Sign = kind switch
        {
            PopupKind.Word => "",
            PopupKind.Healing => "+",
            PopupKind.BlockedBlow => "<sprite name=\"kit/icons/boost_guard\">" + minus,
            _ => minus,
        };
        star.SetActive(kind == PopupKind.StrongBlow);
        animator.Play(PopupMotion.GetState(kind), layer: 1);
    }
}
