using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards.Views.Tooltips;

namespace Oravine.Game.Economy.Rewards.Views.Generic;

/// <summary>
/// The looks that ship with the game: each is a template in <see cref="Folder"/>, named like its reward, and a feature
/// adds its own. A bundle's look names one of them, too, and puts its own picture into the part "Picture".
/// </summary>
public static class RewardLooks
{
    public const string Folder = "Rewards/Looks/";

    public static IAsset? Find(string rewardId) => Templates.Has(Folder + rewardId) ? new ResourceAsset(Folder + rewardId) : null;

    /// <summary>An event's currency: a picture and an amount.</summary>
    public static SceneObject Currency(string art)
    {
        var amount = RewardTemplates.Amount();
        return RewardTemplates.Assemble(new GenericRewardView(amount), "Look", RewardTemplates.Image(art), amount).Owner;
    }

    /// <summary>A chest or a pack, which a tap explains.</summary>
    public static SceneObject WithTooltip(string art, IAsset? packTooltip = null)
    {
        var (image, amount) = (RewardTemplates.Image(art), RewardTemplates.Amount());
        var (info, button) = (RewardTemplates.InfoIcon(), RewardTemplates.TooltipButton());
        var view = new GenericRewardView(amount, info, image, button) { PackTooltipAsset = packTooltip ?? PacksTooltip.Asset };
        return RewardTemplates.Assemble(view, "Look", image, amount, info, button).Owner;
    }

    [Template(Folder + "chest_wood")]
    private static SceneObject WoodenChest() => WithTooltip("icons/chest");

    [Template(Folder + "chest_green")]
    private static SceneObject GreenChest() => WithTooltip("icons/chest-green");

    [Template(Folder + "chest_blue")]
    private static SceneObject BlueChest() => WithTooltip("icons/chest-blue");

    [Template(Folder + "chest_red")]
    private static SceneObject RedChest() => WithTooltip("icons/chest-red");

    [Template(Folder + "chest_violet")]
    private static SceneObject VioletChest() => WithTooltip("icons/chest-violet");

    [Template(Folder + "token")]
    private static SceneObject Token() => Currency("icons/token");
}
