/*
 * Builds and fills the popup of an opened chest. Both templates go through Build and differ in
 * name, title and picture. The type of the data passed to Initialize then decides how the row is
 * filled: GenericRewardsData goes to the rewards holder, while WinScreenLevelChestData becomes
 * plain pictures.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Play.Winning.Revamp;

/// <summary>An opened chest over what was in it: the level chest, or that of the journey.</summary>
public sealed class LevelChestPopupView(RewardsHolderView rewards)
    : PopupViewBase, IPopupDataInitializable<GenericRewardsData>, IPopupDataInitializable<WinScreenLevelChestData>
{
    public const string Asset = "Popups/LevelChest";
    public const string JourneyAsset = "Popups/JourneyChestUnlock";
    /// <summary>
    /// The closed chest, also used on the win screen's card; Build appends "-open" for the picture
    /// in the popup, so both pictures must exist.
    /// </summary>
    public const string ChestArt = "icons/chest-blue";

    public void Initialize(GenericRewardsData data) => rewards.SetRewards(data);

    /// <summary>The journey's chest holds a theme and its tiles, which have pictures but no amounts.</summary>
    public void Initialize(WinScreenLevelChestData data)
    {
        // A missing list counts as empty and leaves the row without pictures.
        var gifts = data.Gifts ?? [];
        // Up to four gifts are 180 wide each; beyond that they share 720, so six get 120. An empty
        // list never reaches the division.
        foreach (var gift in gifts)
            rewards.Element.Add(new Picture(GiftLook.IconOf(gift)) { Size = new(Math.Min(180, 720 / gifts.Count)), Shadow = 6 });
    }

    [Template(Asset)]
    private static SceneObject LevelChest() => Build("LevelChest", "LEVEL_CHEST", ChestArt);

    [Template(JourneyAsset)]
    private static SceneObject JourneyChest() => Build("JourneyChestUnlock", "JOURNEY_CHEST", "icons/chest-wood");

    private static SceneObject Build(string name, string title, string chest)
    {
        // The same holder goes to the view and into the layout, so what Initialize adds later
        // appears in this row.
        var rewards = RewardHolders.Row();
        var view = new LevelChestPopupView(rewards);
        var opened = new PrizeShowcase { Content = [new Picture(chest + "-open") { Size = new(400), Shadow = 14 }] };
        // The button only closes the popup and grants nothing; whoever opened it goes on from
        // there.
        return MessageLayout.Build(view, name, Text.Of(title), null, opened, rewards.Element, new BigButton(Text.Of("CLAIM"), view.Close));
    }
}
