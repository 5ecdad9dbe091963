using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Framework.Core;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Services;
using Vell.Listen;
using Vell.Server;
using Vell.Tools;

const int FramesPerSecond = 60, MaxMinutes = 20;
const float SecondsAfterLastBattle = 16;

// The times at which --lose reduces the player's health, defeats the player, and no longer does anything, in seconds from the start.
const int HurtTime = 20, DefeatTime = 30, GiveUpEnd = 35;

const string Usage = """
    Lets a robot fight without a window, records the sound to a WAV file and lists every sound in it.

    Usage: dotnet run -c Release --project tools/listen -- FILE.wav [options]

      --battles N     record N battles (default: 1)
      --seed N        use other random numbers; the same N always gives the same battles (default: 1)
      --lose          let the robot lose soon after the start
      --only GROUP    record only Music or only SoundEffects
    """;

string? path = args is [var first, ..] && !first.StartsWith('-') ? first : null;
// Without a file, only --help is valid.
var options = new ToolOptions(path == null ? [.. args.Intersect(["--help", "-h"])] : args[1..], Usage, ["--battles", "--seed", "--only"], "--lose");
if (path == null) throw options.Fail("The first argument must be the file to write, such as battle.wav");
if (Path.GetExtension(path).ToLowerInvariant() is ".ogg" or ".mp3" or ".flac" or ".m4a") throw options.Fail($"The name of the file must end in .wav, not '{path}'");
int battlesLeft = options.GetNumber("--battles", 1), seed = options.GetNumber("--seed", 1, least: int.MinValue);
string? onlyGroup = options.Find("--only");
if (onlyGroup is not (null or "Music" or "SoundEffects")) throw options.Fail($"--only must be Music or SoundEffects, not '{onlyGroup}'");
var file = CreateFile();

var game = LocalGame.Start(seed: seed);
// Turns the log on. Release builds silence it by default, and errors wouldn't be counted.
Snitch.SetSnitchLevel(SnitchLevel.LooseLips);
var world = game.World;
// The sound advances with the samples that are mixed below, not with the frames.
world.Sound.AdvancesWithFrames = false;
var mixer = world.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation);
var robot = world.Container.Resolve<Robot>();
BattleResultPanel? latestResult = null;
game.Open();
robot.IsPlaying = true;

using (file)
{
    var diary = new SoundDiary(world.Sound, mixer);
    Console.WriteLine($"Each line: time in seconds; levels of {string.Join(", ", mixer.Groups)} in dB; the sound that begins or ends\n");
    var samples = new float[Sound.SampleRate / FramesPerSecond * WaveFile.Channels];
    float endTime = MaxMinutes * 60;
    for (float time = 0; time < endTime; time += 1f / FramesPerSecond)
    {
        if (options.Has("--lose")) GiveUp(time);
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
    if (onlyGroup == null) return;
    foreach (var (group, parameter) in new[] { ("Music", "MusicVol"), ("SoundEffects", "SoundEffectVol") })
        if (group != onlyGroup) mixer.SetVolume(parameter, AudioMixerGroup.Silence);
}

WaveFile CreateFile()
{
    try
    {
        return new(path);
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        throw options.Fail($"Can't write {path}: {error.Message}");
    }
}
