using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards.Claiming;
using Oravine.Game.Economy.Rewards.Views.Generic;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>How the album's packs look among rewards and as they open, from one star to five, and of the one that promises a new card.</summary>
internal static class PackLooks
{
    [Template(RewardLooks.Folder + "pack_green")]
    private static SceneObject Green() => Pack("icons/card-pack-green");

    [Template(ChestOpenings.Folder + "pack_green")]
    private static SceneObject GreenOpening() => Opening("icons/card-pack-green", "album/torn-pack-green");

    [Template(RewardLooks.Folder + "pack_blue")]
    private static SceneObject Blue() => Pack("icons/card-pack-blue");

    [Template(ChestOpenings.Folder + "pack_blue")]
    private static SceneObject BlueOpening() => Opening("icons/card-pack-blue", "album/torn-pack-blue");

    [Template(RewardLooks.Folder + "pack_violet")]
    private static SceneObject Violet() => Pack("icons/card-pack");

    [Template(ChestOpenings.Folder + "pack_violet")]
    private static SceneObject VioletOpening() => Opening("icons/card-pack", "album/torn-pack-violet");

    [Template(RewardLooks.Folder + "pack_orange")]
    private static SceneObject Orange() => Pack("album/pack-orange");

    [Template(ChestOpenings.Folder + "pack_orange")]
    private static SceneObject OrangeOpening() => Opening("album/pack-orange", "album/torn-pack-orange");

    [Template(RewardLooks.Folder + "pack_red")]
    private static SceneObject Red() => Pack("album/pack-red");

    [Template(ChestOpenings.Folder + "pack_red")]
    private static SceneObject RedOpening() => Opening("album/pack-red", "album/torn-pack-red");

    [Template(RewardLooks.Folder + "pack_gold")]
    private static SceneObject Gold() => Pack("album/pack-gold");

    [Template(ChestOpenings.Folder + "pack_gold")]
    private static SceneObject GoldOpening() => Opening("album/pack-gold", "album/torn-pack-gold");

    private static SceneObject Pack(string art) => RewardLooks.WithTooltip(art, new ResourceAsset(PackInfoTooltip.Template));

    private static SceneObject Opening(string art, string tornArt) => ChestOpenings.Build(art, tornArt, isPack: true);
}
