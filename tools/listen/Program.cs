using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Framework.Core;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Services;
using Vell.Listen;
using Vell.Server;

const int FramesPerSecond = 60, MaxMinutes = 20;
const float SecondsAfterLastBattle = 16;

// The times at which --lose reduces the player's health, defeats the player, and no longer does anything, in seconds from the start.
const int HurtTime = 20, DefeatTime = 30, GiveUpEnd = 35;

if (args is not [var path, ..] || path.StartsWith('-'))
{
    Console.WriteLine("""
        Lets a robot fight without a window or a loudspeaker, and keeps what would be heard.

          dotnet run -c Release --project tools/listen -- FILE.wav [options]

          --battles N     how many (default: 1)
          --seed N        the same chance every time (default: 1)
          --lose          the robot gives up soon after the start
          --only GROUP    lets only this group of the mixer be heard, like Music or SoundEffects
        """);
    return 2;
}

var game = LocalGame.Start(seed: GetNumber("--seed", 1));
// Turns the log on. Release builds silence it by default, and errors wouldn't be counted.
Snitch.SetSnitchLevel(SnitchLevel.LooseLips);
var world = game.World;
// The sound advances with the samples that are mixed below, not with the frames.
world.Sound.AdvancesWithFrames = false;
var mixer = world.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation);
var robot = world.Container.Resolve<Robot>();
int battlesLeft = GetNumber("--battles", 1);
BattleResultPanel? latestResult = null;
game.Open();
robot.IsPlaying = true;

using (var file = new WaveFile(path))
{
    var diary = new SoundDiary(world.Sound, mixer);
    Console.WriteLine($"Seconds; levels of {string.Join(", ", mixer.Groups)} in dB; what begins or ends\n");
    var samples = new float[Sound.SampleRate / FramesPerSecond * WaveFile.Channels];
    float endTime = MaxMinutes * 60;
    for (float time = 0; time < endTime; time += 1f / FramesPerSecond)
    {
        if (args.Contains("--lose")) GiveUp(time);
        world.Frame(1.0 / FramesPerSecond, input: new());
        MuteOthers();
        world.Sound.Mix(samples);
        file.Write(samples);
        diary.Write(time, samples);
        if (HasNewResult() && --battlesLeft == 0) (robot.IsPlaying, endTime) = (false, time + SecondsAfterLastBattle);
    }
    diary.PrintSummary();
}
game.Quit();
return game.ErrorCount == 0 ? 0 : 1;

// Whether the result of another battle is shown than at the last call.
bool HasNewResult()
{
    var panel = world.Scenes.Find(BattleScene.Name)?.Find<BattleResultPanel>(includeInactive: false);
    if (panel == null || panel == latestResult) return false;
    latestResult = panel;
    return true;
}

// First reduces the health to a tenth, so that the alarm for low health is heard for a while, too.
void GiveUp(float time)
{
    if (time is < HurtTime or > GiveUpEnd || world.Scenes.Find(BattleScene.Name) is not { HasServices: true } scene) return;
    var combat = scene.Container.Resolve<VellCombatSystem>();
    if (combat.CombatPhaseManager.EncounterInfo.Current.Phase != VellCombatPhase.Combat) return;
    var health = combat.LeftTeamFacade.CombatTeam.TeamHealth;
    float remainingHealth = time < DefeatTime ? .1f : 0;
    if (health.PercentageValue.Current > remainingHealth + .05f)
        combat.TakeDamage(VellCombatSystem.Side.Left, (int)(health.CurrentValue.Current * (1 - remainingHealth)) + 1, animate: true);
}

// Called after each frame, because the game sets the volumes, too.
void MuteOthers()
{
    int index = Array.IndexOf(args, "--only");
    if (index < 0) return;
    foreach (var (group, parameter) in new[] { ("Music", "MusicVol"), ("SoundEffects", "SoundEffectVol") })
        if (args[index + 1] != group) mixer.SetVolume(parameter, AudioMixerGroup.Silence);
}

int GetNumber(string name, int defaultValue)
{
    int index = Array.IndexOf(args, name);
    return index >= 0 && index + 1 < args.Length ? int.Parse(args[index + 1]) : defaultValue;
}
