using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

public sealed partial class VellCombatSystem
{
    readonly Dictionary<Side, VellBasicAI> activeAIs = [];

    readonly LensManager<Lens> requestAis = new();
    bool areAIsEnabled, isAIActive;

    /// <summary>Stops the AI until the returned lens finishes.</summary>
    public Lens RequestAis()
    {
        Initialize();
        var lens = requestAis.CreateLens();
        lens.Always(UpdateAis);
        UpdateAis();
        return lens;
    }

    /// <summary>
    /// Activates the AI only during the fight, and only while no lens stops it. A lens that finishes before or after the fight has no effect.
    /// </summary>
    public void UpdateAis()
    {
        isAIActive = areAIsEnabled && !requestAis.AnyLensesExist();
        foreach (var ai in activeAIs.Values) ai.SetActive(isAIActive);
    }

    public void ActivateAIs()
    {
        areAIsEnabled = true;
        UpdateAis();
    }

    public void StopAIs()
    {
        areAIsEnabled = false;
        UpdateAis();
    }

    /// <summary>Creates the AI that plays the side. Does nothing if it has one already.</summary>
    public void CreateEnemyAI(Side side)
    {
        if (activeAIs.ContainsKey(side)) return;
        var ai = instantiator.Create<VellBasicAI>();
        activeAIs.Add(side, ai);
        ai.SetActive(isAIActive);
    }

    /// <summary>Returns null if a person plays the side.</summary>
    public VellBasicAI? GetAIForSide(Side side)
    {
        Initialize();
        return activeAIs.GetValueOrDefault(side);
    }
}
