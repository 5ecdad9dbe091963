/*
 * Keeps a stack of ended effects for each template and copies the template only when that stack is
 * empty. The copy's EffectLifetime receives the stack and pushes the effect back when its time is
 * up, so an effect without this component is not returned.
 */
namespace Vell.Game.Battle;

/// <summary>Shows effects on the battle line, and reuses those that have ended.</summary>
public sealed class EffectPool(World world, Instantiator instantiator, VellCharacterContainer line)
{
    readonly Dictionary<SceneObject, Stack<SceneObject>> idleEffects = [];

    /// <summary>Shows an effect that follows a fighter.</summary>
    public SceneObject Show(string path, FighterPicture fighter)
    {
        var effect = Show(world.Resources.Load<SceneObject>(path), fighter.Feet);
        // The template needs a FighterFollower, or this call fails.
        effect.Get<FighterFollower>()!.Follow(fighter);
        return effect;
    }

    public SceneObject Show(SceneObject template, Vector3 position)
    {
        if (!idleEffects.TryGetValue(template, out var pool)) idleEffects.Add(template, pool = new());
        if (pool.TryPop(out var effect))
        {
            effect.Transform.Position = position;
            effect.SetActive(true);
            return effect;
        }
        effect = instantiator.Copy(template, line.Transform);
        effect.Transform.Position = position;
        if (effect.Get<EffectLifetime>() is { } lifetime) lifetime.Pool = pool;
        return effect;
    }
}
