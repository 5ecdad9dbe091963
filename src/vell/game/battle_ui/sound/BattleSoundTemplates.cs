using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.BattleUi;

static class BattleSoundTemplates
{
    /// <summary>The sounds that are played when tiles of each kind are matched.</summary>
    static readonly (string Tile, string Sound)[] kinds =
    [
        ("Strength", "tile_strength"), ("Speed", "tile_speed"), ("Smart", "tile_smart"), ("Relic", "tile_relic"),
        ("Ability1", "tile_ability_1"), ("Ability2", "tile_ability_2"), ("Ability3", "tile_ability_3"),
        ("TypeTide", "tile_type_tide"), ("TypeEmber", "tile_type_ember"), ("TypeStone", "tile_type_stone"), ("TypeGale", "tile_type_gale"),
        ("TypeBloom", "tile_type_bloom"),
    ];

    [Template(MatchSoundManager.Template)]
    static void BattleSounds(TemplateNode node) => node.Add<MatchSoundManager>(sounds =>
    {
        (sounds.match3Clip, sounds.match4Clip, sounds.match5Clip) = (Clip("match_3"), Clip("match_4"), Clip("match_5"));
        (sounds.tileSwapClip, sounds.transformClip) = (Clip("tile_swap"), Clip("transform"));
        (sounds.doorOpenClip, sounds.doorCloseClip) = (Clip("door_open"), Clip("door_close"));
        (sounds.timerBeepClip, sounds.timerBeepClip2) = (Clip("timer_beep"), Clip("timer_beep_2"));
        (sounds.rushForwardClip, sounds.rushForwardClipHard) = (Clip("rush_forward"), Clip("rush_forward_hard"));
        (sounds.rushBackClip, sounds.rushBackClipHard) = (Clip("rush_back"), Clip("rush_back_hard"));
        (sounds.knockbackSuccessClip, sounds.knockbackFailClip) = (Clip("knockback"), Clip("knockback_failed"));
        (sounds.techniqueReadyLoop, sounds.techniqueUseClip) = (Clip("ready_loop"), Clip("technique_use"));
        (sounds.gaugeFilled, sounds.matchScoreIncreaseClip) = (Clip("gauge_filled"), Clip("match_score"));
        (sounds.playerWinClip, sounds.playerLoseClip, sounds.noTeamWinClip) = (Clip("battle_won"), Clip("battle_lost"), Clip("battle_draw"));
        (sounds.hpAlarm, sounds.normalEnemyIntro, sounds.bossEnemyIntro) = (Clip("low_health_loop"), Clip("enemy_intro"), Clip("boss_intro"));
        (sounds.weakVictoryMusic, sounds.weakDefeatMusic) = (Music("victory"), Music("defeat"));
        (sounds.weakVsMusic, sounds.weakBoostMusic) = (Music("versus"), Music("battle_3_loop"));
        sounds.weakResultMusic = Music("result_loop");
        sounds.AudioGroupPairs.Add(new()
        {
            groupID = node.Resources.Load<AudioGroupID>("ScriptableObjects/Sounds/Pushes"),
            possibleAudioClips = [Clip("knockback"), Clip("rush_back"), Clip("rush_back_hard")],
        });
        foreach (var (tile, sound) in kinds)
            sounds.matchResolveSoundsByTile.Add(new()
            {
                tileID = node.Resources.Load<TileID>("ScriptableObjects/Tiles/TileID" + tile),
                audioClip = Clip(sound),
                vol = .7f,
            });

        AudioClip Clip(string name) => node.Resources.Load<AudioClip>("audio/effects/" + name);
        static WeakAssetReference Music(string name) => new("Resources/audio/music/" + name);
    });
}
