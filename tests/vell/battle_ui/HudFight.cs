using Vell.App.Debug;
using Vell.Game.Battle;
using Vell.Game.BattleUi;

namespace Vell.Tests.BattleUi;

/// <summary>The battle's HUD over fighters that do nothing on their own.</summary>
sealed class HudFight : IDisposable
{
    readonly TestWorld test = new();
    readonly InputState input = new();
    readonly Container services;

    /// <summary>Starts the fight and waits until both fighters stand.</summary>
    public HudFight()
    {
        test.World.Screen = new(TestScreen.Width, TestScreen.Height);
        test.World.Scenes.Register(Gallery.Scene);
        services = BattleServices.AddBattle(test.World.Scenes.Load(Gallery.SceneName)).Container!;
        Battle = services.Instantiator.Create<ManualBattle>();
        Battle.SendInFighters();
        RunSeconds(4);
    }

    public ManualBattle Battle { get; }
    public BattleHUD HUD => Battle.HUD;
    public World World => test.World;
    public VellAbilityManager Abilities => Resolve<VellAbilityManager>();
    public VellCharacterBattleManager Fighters => Resolve<VellCharacterBattleManager>();
    public AlienSelectionPanel Panel => Assert.Single(All<AlienSelectionPanel>());

    public T Resolve<T>() where T : class => services.Resolve<T>();

    /// <summary>Returns all active components of a type, in the order of the scene.</summary>
    public List<T> All<T>() where T : class
    {
        var components = new List<T>();
        foreach (var scene in World.Scenes.Loaded)
            foreach (var root in scene.Roots) components.AddRange(root.GetAllInChildren<T>());
        return components;
    }

    /// <summary>Returns the button of an ability, which is drawn as a door that opens when the ability can be used.</summary>
    public AbilityBarUI Door(int ability) => All<AbilityBarUI>()[ability];
    public HealthBar Health(Side side) => All<HealthBar>().Single(bar => bar.side == side);

    /// <summary>Whether the door is open, so that its ability or the swap can be seen.</summary>
    public bool IsOpen(BattleDoorUI door) => door.Animator.GetBool(BattleDoorUI.IsActiveParameter);

    /// <summary>Whether the door shows that it is full.</summary>
    public bool Glows(BattleDoorUI door) => door.Animator.GetBool(BattleDoorUI.GlowsParameter);

    /// <summary>Taps on the middle of a component.</summary>
    public void Tap(Component target)
    {
        var pixel = Camera.Main!.WorldToScreen(target.Transform.Position);
        foreach (var phase in (TouchPhase[])[TouchPhase.Began, TouchPhase.Ended])
        {
            input.Touches.Add(new(0, phase, new(pixel.X, pixel.Y)));
            World.Frame(1 / 60d, input);
            input.Touches.Clear();
        }
    }

    public void Press(Key key)
    {
        input.KeysPressed.Add(key);
        World.Frame(1 / 60d, input);
        input.KeysPressed.Clear();
    }

    /// <summary>Takes the focus from the window for one frame, as if the player had switched to another program.</summary>
    public void LoseFocus()
    {
        input.IsUnfocused = true;
        World.Frame(1 / 60d, input);
        input.IsUnfocused = false;
    }

    public void RunSeconds(float seconds) => test.RunSeconds(seconds);
    public void Dispose() => test.Dispose();
}
