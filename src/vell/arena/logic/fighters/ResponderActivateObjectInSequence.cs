namespace Vell.Arena;

/// <summary>Switches on one object more each time.</summary>
public sealed class ResponderActivateObjectInSequence : Component, IActionResponder
{
    [Authored] public List<SceneObject> _toActivate = [];

    /// <summary>Holds how many may be on; without it all may.</summary>
    [Authored] public CVXPointVault? _maxIndex;

    int index;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        if (index >= _toActivate.Count || _maxIndex.IsAlive() && index >= _maxIndex.RoundedTotal()) return;
        _toActivate[index++].SetActive(true);
    }
}
