using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.MiniGames.Stages;

/// <summary>How the stages look: a bar on which five tiles with the prizes are seen at a time, and the one that is played stands out.</summary>
public static class MiniGameStageList
{
    public const float Height = 240;

    private const float TileWidth = 196;
    private const float Spacing = 14;
    private const float Width = 5 * TileWidth + 6 * Spacing;

    private static readonly Mould Bar = new(Palette.Plum, Palette.Deep) { Radius = 56, Rim = 6, Drop = 8, Blur = 10 };

    /// <summary>Put the view's owner on the pop-up, and initialise it with the pop-up's data.</summary>
    public static MiniGameStageViewController Make()
    {
        var adapter = new MiniGameStageAreaAdapter(Tile, TileWidth, spacing: Spacing);
        adapter.Element.Inset = new(7, 7, 0, 0);
        var collectables = RewardHolders.Collectables(150);
        var view = new MiniGameStageViewController(adapter, collectables);
        _ = new Plate(Bar, "Stage list") { Size = new(Width + 14, Height), Content = [adapter.Element, collectables.Element, view] };
        return view;
    }

    private static MiniGameStageComponent Tile()
    {
        var plate = new Plate(Moulds.PaleCard, "Tile") { Inset = new(0, 0, 20, 20) };
        var title = new LocalizedText(Text.Of("MINI_GAME_STAGE"), "Title")
        {
            Size = new(TileWidth - 20, 40), Anchor = Side.Top, Offset = new(0, -44),
            Color = Palette.Plum, Style = Lettering.Heavy(34)
        };
        var rewards = RewardHolders.Row(size: 104, spacing: 4);
        rewards.Element.Offset = new(0, -8);
        var tick = new Picture("icons/tick", "Tick") { Size = new(72), Anchor = Side.Bottom, Offset = new(0, 62), Active = false };
        var claim = new SmallButton(Text.Of("CLAIM"), tone: Tone.Green) { Name = "Claim stage", Size = new(168, 77), Anchor = Side.Bottom, Offset = new(0, 64), Active = false };

        var current = new Scenario { _ => { plate.Mould = Moulds.ChosenCard; } };
        var other = new Scenario { _ => { plate.Mould = Moulds.PaleCard; } };
        var active = new Scenario { _ => Mark(isWaiting: false, isTaken: false) };
        var finish = new Scenario { _ => Mark(isWaiting: true, isTaken: false), _ => claim.PopIn() };
        var waiting = new Scenario { _ => Mark(isWaiting: true, isTaken: false) };
        var taking = new Scenario { _ => Mark(isWaiting: false, isTaken: true), _ => tick.PopIn() };
        var taken = new Scenario { _ => Mark(isWaiting: false, isTaken: true) };
        var row = new MiniGameStageComponent
        {
            RewardText = title, RewardsHolder = rewards, RewardsCollectionAnchor = rewards.Owner,
            CurrentStageScenario = current, NotCurrentStageScenario = other, ActiveStageScenario = active, FinishStageScenario = finish, FinishLastStageScenario = finish,
            ClaimStageIdleScenario = waiting, ClaimStageScenario = taking, FinishedStageIdleScenario = taken,
        };
        claim.Clicked += row.OnClaimClicked;
        _ = new Slot("Stage") { Size = new(TileWidth, Height), Content = [plate, title, rewards.Element, tick, claim, current, other, active, finish, waiting, taking, taken, row] };
        return row;

        void Mark(bool isWaiting, bool isTaken)
        {
            (claim.Active, claim.Scale, tick.Active) = (isWaiting, Vector3.One, isTaken);
            rewards.Element.Alpha = isTaken ? 0.5f : 1;
        }
    }
}
