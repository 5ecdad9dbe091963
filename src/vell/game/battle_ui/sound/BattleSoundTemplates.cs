/*
 * Fills a MatchSoundManager with the sounds and music of a battle when its template is built.
 * Effects are loaded here as clips, whereas music is only stored as a reference, which
 * MatchSoundManager loads when the music is to be played. The sounds of matched tiles come from a
 * table, whose names complete the paths of the assets.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.BattleUi;

static class BattleSoundTemplates
{
    /// <summary>The sounds that are played when tiles of each kind are matched.</summary>
    static readonly (string Tile, string Sound)[] tileSounds =
    [
        ("Strength", "tile_strength"), ("Speed", "tile_speed"), ("Smart", "tile_smart"), ("Relic", "tile_relic"),
        ("Ability1", "tile_ability_1"), ("Ability2", "tile_ability_2"), ("Ability3", "tile_ability_3"),
        ("TypeTide", "tile_type_tide"), ("TypeEmber", "tile_type_ember"), ("TypeStone", "tile_type_stone"), ("TypeGale", "tile_type_gale"),
        ("TypeBloom", "tile_type_bloom"),
    ];

    [Template(MatchSoundManager.Template)]
    static void BattleSounds(TemplateNode node) => node.Add<MatchSoundManager>(sounds =>
    {
        (sounds.match3Clip, sounds.match4Clip, sounds.match5Clip) = (LoadClip("match_3"), LoadClip("match_4"), LoadClip("match_5"));
        (sounds.tileSwapClip, sounds.transformClip) = (LoadClip("tile_swap"), LoadClip("transform"));
        (sounds.doorOpenClip, sounds.doorCloseClip) = (LoadClip("door_open"), LoadClip("door_close"));
        (sounds.timerBeepClip, sounds.timerBeepClip2) = (LoadClip("timer_beep"), LoadClip("timer_beep_2"));
        (sounds.rushForwardClip, sounds.rushForwardClipHard) = (LoadClip("rush_forward"), LoadClip("rush_forward_hard"));
        (sounds.rushBackClip, sounds.rushBackClipHard) = (LoadClip("rush_back"), LoadClip("rush_back_hard"));
        (sounds.knockbackSuccessClip, sounds.knockbackFailClip) = (LoadClip("knockback"), LoadClip("knockback_failed"));
        (sounds.techniqueReadyLoop, sounds.techniqueUseClip) = (LoadClip("ready_loop"), LoadClip("technique_use"));
        (sounds.gaugeFilled, sounds.matchScoreIncreaseClip) = (LoadClip("gauge_filled"), LoadClip("match_score"));
        (sounds.playerWinClip, sounds.playerLoseClip, sounds.noTeamWinClip) = (LoadClip("battle_won"), LoadClip("battle_lost"), LoadClip("battle_draw"));
        (sounds.hpAlarm, sounds.normalEnemyIntro, sounds.bossEnemyIntro) = (LoadClip("low_health_loop"), LoadClip("enemy_intro"), LoadClip("boss_intro"));
        (sounds.weakVictoryMusic, sounds.weakDefeatMusic) = (GetMusic("victory"), GetMusic("defeat"));
        (sounds.weakVsMusic, sounds.weakBoostMusic) = (GetMusic("versus"), GetMusic("battle_3_loop"));
        sounds.weakResultMusic = GetMusic("result_loop");
        // PlayFromClipGroupID compares group IDs and picks one of these clips, so callers have to
        // pass this same AudioGroupID.
        sounds.AudioGroupPairs.Add(new()
        {
            groupID = node.Resources.Load<AudioGroupID>("ScriptableObjects/Sounds/Pushes"),
            possibleAudioClips = [LoadClip("knockback"), LoadClip("rush_back"), LoadClip("rush_back_hard")],
        });
        // The entry "Strength" pairs the asset TileIDStrength with the clip tile_strength. When a
        // match contains that tile ID, MatchSoundManager plays the clip at volume 0.7, on top of
        // the sound for the size of the match. It uses the first pair it finds for a tile, so a
        // second entry for the same tile would stay silent.
        foreach (var (tile, sound) in tileSounds)
            sounds.matchResolveSoundsByTile.Add(new()
            {
                tileID = node.Resources.Load<TileID>("ScriptableObjects/Tiles/TileID" + tile),
                audioClip = LoadClip(sound),
                vol = .7f,
            });

        AudioClip LoadClip(string name) => node.Resources.Load<AudioClip>("audio/effects/" + name);
        // Unlike the path in LoadClip, this one starts with the Resources folder, so "victory"
        // becomes Resources/audio/music/victory.
        static WeakAssetReference GetMusic(string name) => new("Resources/audio/music/" + name);
    });
}
