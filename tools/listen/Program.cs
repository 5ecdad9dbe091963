using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Framework.Core;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Services;
using Vell.Listen;
using Vell.Server;

const int FramesPerSecond = 60, LongestMinutes = 20;
const float Rest = 16;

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

var game = LocalGame.Start(seed: Option("--seed", 1));
Snitch.SetSnitchLevel(SnitchLevel.LooseLips);
var world = game.World;
world.Sound.MovesWithFrames = false;
var mixer = world.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation);
var robot = world.Container.Resolve<Robot>();
int battles = Option("--battles", 1);
BattleResultPanel? latest = null;
game.Open();
robot.IsPlaying = true;

using (var file = new WaveFile(path))
{
    var diary = new SoundDiary(world.Sound, mixer);
    Console.WriteLine($"Seconds; levels of {string.Join(", ", mixer.Groups)} in dB; what begins or ends\n");
    var samples = new float[Sound.SampleRate / FramesPerSecond * 2];
    float end = LongestMinutes * 60;
    for (float time = 0; time < end; time += 1f / FramesPerSecond)
    {
        if (args.Contains("--lose")) GiveUp(time);
        world.Frame(1.0 / FramesPerSecond, new());
        MuteOthers();
        world.Sound.Mix(samples);
        file.Write(samples);
        diary.Write(time, samples);
        if (OutcomeIsNew() && --battles == 0) (robot.IsPlaying, end) = (false, time + Rest);
    }
    diary.Conclude();
}
game.Quit();
return game.ErrorCount == 0 ? 0 : 1;

bool OutcomeIsNew()
{
    var shown = world.Scenes.Find(BattleScene.Name)?.Find<BattleResultPanel>(includeInactive: false);
    if (shown == null || shown == latest) return false;
    latest = shown;
    return true;
}

// Hurt first, so that the alarm is heard for a while too.
void GiveUp(float time)
{
    if (time is < 20 or > 35 || world.Scenes.Find(BattleScene.Name) is not { HasContextRun: true } scene) return;
    var combat = scene.Container.Resolve<VellCombatSystem>();
    if (combat.CombatPhaseManager.EncounterInfo.Current.Phase != VellCombatPhase.Combat) return;
    var health = combat.LeftTeamFacade.CombatTeam.TeamHealth;
    float left = time < 30 ? .1f : 0;
    if (health.PercentageValue.Current > left + .05f)
        combat.TakeDamage(VellCombatSystem.Side.Left, (int)(health.CurrentValue.Current * (1 - left)) + 1, animate: true);
}

void MuteOthers()
{
    int at = Array.IndexOf(args, "--only");
    if (at < 0) return;
    foreach (var (group, parameter) in new[] { ("Music", "MusicVol"), ("SoundEffects", "SoundEffectVol") })
        if (args[at + 1] != group) mixer.SetFloat(parameter, AudioMixerGroup.Silence);
}

int Option(string name, int otherwise)
{
    int at = Array.IndexOf(args, name);
    return at >= 0 && at + 1 < args.Length ? int.Parse(args[at + 1]) : otherwise;
}
