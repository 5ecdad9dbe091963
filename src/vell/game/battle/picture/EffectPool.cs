namespace Vell.Game.Battle;

/// <summary>Shows effects on the battle line, and shows those that have ended again instead of making new ones.</summary>
public sealed class EffectPool(World world, Instantiator instantiator, VellCharacterContainer line)
{
    readonly Dictionary<SceneObject, Stack<SceneObject>> idleEffects = [];

    /// <summary>An effect that stays with a fighter.</summary>
    public SceneObject Show(string path, FighterPicture fighter)
    {
        var effect = Show(world.Resources.Load<SceneObject>(path), fighter.Feet);
        effect.Get<FighterFollower>()!.Follow(fighter);
        return effect;
    }

    public SceneObject Show(SceneObject template, Vector3 place)
    {
        if (!idleEffects.TryGetValue(template, out var home)) idleEffects.Add(template, home = new());
        if (home.TryPop(out var effect))
        {
            effect.Transform.Position = place;
            effect.SetActive(true);
            return effect;
        }
        effect = instantiator.Copy(template, line.Transform);
        effect.Transform.Position = place;
        if (effect.Get<EffectLifetime>() is { } life) life.Pool = home;
        return effect;
    }
}
