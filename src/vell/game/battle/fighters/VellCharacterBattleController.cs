using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Side = Vell.Game.Battle.VellCombatSystem.Side;

namespace Vell.Game.Battle;

/// <summary>One alien on the battle line.</summary>
public sealed class VellCharacterBattleController : VantrelInitializableBehaviour, IBattleObject
{
    public AlienStats Stats { get; set; } = null!;
    public IAlienRepresentation Representation { get; set; } = null!;
    public List<VellBuffCombatStatAugmentor.StatAugmentation> StatAugmentations { get; } = [];
    public IDiscernibleValue<float> PassiveEnergyModification => throw new NotImplementedException();
    public IDiscernibleValue<bool> Silence => throw new NotImplementedException();
    public IDiscernibleValue<bool> Reflecting => throw new NotImplementedException();
    public LensManager<Lens> SilenceLensManager => throw new NotImplementedException();
    public LensManager<Lens> ReflectingLensManager => throw new NotImplementedException();
    public LensManager<Lens> BeingAttackedManager => throw new NotImplementedException();

    public Vector3 LastPosition => throw new NotImplementedException();
    public Vector3 CurrPosition => throw new NotImplementedException();
    public Side Side { get; set; }
    public bool IsIdle => throw new NotImplementedException();
    public bool IsAbleToSwap => throw new NotImplementedException();
    public float CameraRadius => throw new NotImplementedException();

    public void DoPayLoad(IBattleObject other) { }
    public void DoMovement() { }

    public FloatLens RequestEnergyModificationLens(float amount) => throw new NotImplementedException();
    public void WasHit(int damage, bool animate) => throw new NotImplementedException();
    public void WasHealed(int amount) => throw new NotImplementedException();
    public void DisplayText(string text, float normalizedSize, Color color, Color tintColor) => throw new NotImplementedException();

    public IEnumerator PlayIntro() => throw new NotImplementedException();
    public IEnumerator Win() => throw new NotImplementedException();
    public IEnumerator Lose() => throw new NotImplementedException();
    public IEnumerator ReturnToNeutral(float speed, float movement, Deferred deferred) => throw new NotImplementedException();

    public sealed class Factory
    {
        public VellCharacterBattleController Create(AlienInstanceRecipe recipe) => throw new NotImplementedException();
    }
}
