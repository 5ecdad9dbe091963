namespace Vell.Arena;

/// <summary>Activates one more object each time.</summary>
public sealed class ResponderActivateObjectInSequence : Component, IActionResponder
{
    [Authored] public List<SceneObject> _toActivate = [];

    /// <summary>Holds how many objects may be active. Null for no limit.</summary>
    [Authored] public CVXPointVault? _maxIndex;

    int index;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (index >= _toActivate.Count || _maxIndex.IsAlive() && index >= _maxIndex.RoundedTotal()) return;
        _toActivate[index++].SetActive(true);
    }
}
