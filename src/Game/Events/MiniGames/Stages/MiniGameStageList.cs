using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.MiniGames.Stages;

/// <summary>How the stages look: a strip of tiles with the prizes, on which the one that is played stands out.</summary>
public static class MiniGameStageList
{
    public const float Height = 290;

    private const float TileWidth = 236;

    /// <summary>Put the view's owner on the pop-up, and initialise it with the pop-up's data.</summary>
    public static MiniGameStageViewController Make(float width)
    {
        var adapter = new MiniGameStageAreaAdapter(Tile, TileWidth);
        var collectables = RewardHolders.Collectables(150);
        var view = new MiniGameStageViewController(adapter, collectables);
        _ = new Slot("Stage list") { Size = new(width, Height), Content = [adapter.Element, collectables.Element, view] };
        return view;
    }

    private static MiniGameStageComponent Tile()
    {
        var plate = new Plate(Moulds.PaleCard, "Tile") { Inset = new(0, 0, 12, 12) };
        var title = new LocalizedText(Text.Of("MINI_GAME_STAGE"), "Title") { Size = new(TileWidth - 24, 48), Anchor = Side.Top, Offset = new(0, -44), Color = Palette.Plum, Style = Lettering.Heavy(38) };
        var rewards = RewardHolders.Row(size: 108, spacing: 4);
        rewards.Element.Offset = new(0, 26);
        var tick = new Picture("icons/tick", "Tick") { Size = new(76), Anchor = Side.Bottom, Offset = new(0, 62), Active = false };
        var claim = new SmallButton(Text.Of("CLAIM"), tone: Tone.Green) { Name = "Claim stage", Size = new(190, 84), Anchor = Side.Bottom, Offset = new(0, 60), Active = false };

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
