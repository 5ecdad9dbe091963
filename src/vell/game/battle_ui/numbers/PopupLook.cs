namespace Vell.Game.BattleUi;

public enum PopupKind
{
    Blow,

    /// <summary>Something made it stronger than the attacker is.</summary>
    StrongBlow,

    /// <summary>The defence took a part of it.</summary>
    BlockedBlow,
    Healing,
    Word,
}

/// <summary>Tells apart what popups are about, by a sign and by the way in which they move; colours and size come on top.</summary>
public sealed class PopupLook : Component
{
    [Authored] internal WorldUIText text = null!;
    [Authored] internal Animator animator = null!;
    [Authored] internal SceneObject star = null!;

    public bool IsWord { get; private set; }

    /// <summary>Before the text is set and animated.</summary>
    public void Show(PopupKind kind, string number)
    {
        IsWord = kind == PopupKind.Word;
        // Nothing is not less than nothing.
        string minus = number.StartsWith('0') ? "" : "-";
        text.Sign = kind switch
        {
            PopupKind.Word => "",
            PopupKind.Healing => "+",
            PopupKind.BlockedBlow => "<sprite name=\"kit/icons/boost_guard\">" + minus,
            _ => minus,
        };
        star.SetActive(kind == PopupKind.StrongBlow);
        animator.Play(PopupMotion.StateOf(kind), layer: 1);
    }
}
