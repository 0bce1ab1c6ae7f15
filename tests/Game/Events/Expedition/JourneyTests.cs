/*
 * Plays the shipped chapters through the map and its pop-ups, tapping what a player would tap.
 * FindNext picks an open interaction that can be paid for, and Do taps it, presses Go and answers
 * pop-ups until the state is IDLE again. Once a chapter has nothing open, its offers are taken and
 * the gate leads to the next. At the end the coins received are held against the sum that
 * CountCoins reads from the content documents, and a restart must pay nothing more.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Hud;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps.GenericPopup;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The shipped chapters, played with a finger on the map from the first step to the grand prize.</summary>
public sealed class JourneyTests : IDisposable
{
    private const string Acorns = "expedition_acorn";
    private const string Tree = "Tree of life";
    private const int Coins = 4;

    /// <summary>With these, the pop-ups on the way are left.</summary>
    private static readonly string[] Answers = ["EXPEDITION_STAGE_GO", "EXPEDITION_GOT_IT", "EXPEDITION_PRIZE_TAKE"];

    /// <summary>
    /// Looked through in this order, so the rules are closed before the tree whenever both can be
    /// pressed.
    /// </summary>
    private static readonly string[] TreeAnswers = ["Close tree rules", "Close tree"];

    private readonly TestGame _game = new TestGame().WithExpedition();

    private ExpeditionState State => _game.Get<ExpeditionStateModel>().CurrentState;

    private INonLinearExpeditionInfoModel Info => _game.Get<INonLinearExpeditionInfoModel>();

    private IDynamicCurrencyService Currencies => _game.Get<IDynamicCurrencyService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Nothing_covers_a_window_that_waits_at_home_for_who_plays_on_from_the_map()
    {
        _game.EnterExpedition();
        _game.Finish(_game.Get<IPopupService>().ShowAsync(new AddressableAsset("Events/NewAvatarsAnnouncement"), new GenericPopupViewData { Id = "faces" }));
        Stage.Find<ExpeditionPlayButton>()!.OnPlayButtonDown();
        _game.RunUntil(() => _game.Get<IActionSequencerService>().ActiveSequenceKind == SequenceKind.Lobby);
        // Leaves the lobby sequence five seconds to bring up anything that might cover the
        // announcement before its button is pressed.
        _game.Run(5);
        _game.Press("Announcement/Close");
        _game.PressWhenReady("Play");
        _game.WaitForScreen("PreBoosterPopUp");
    }

    [Fact]
    public void Three_chapters_can_be_finished_with_what_lies_in_them_and_each_reward_comes_once()
    {
        _game.EnterExpedition();
        var (coins, acorns) = (PlayerData.Coin, Currencies.GetCurrencyAmount(Acorns));
        foreach (var chapter in (string[])["c1", "c2", "c3"])
        {
            Assert.Equal(chapter, Info.CurrentChapter!.ChapterId);
            while (FindNext() is { } next)
                Do(next);
            Assert.True(Info.IsCurrentChapterFullyCompleted);
            foreach (var task in (string[])["task1", "task2", "task3"])
                _game.TakeOffer(task);
            if (_game.CanPress("Close"))
                _game.Press("Close");
            _game.Run(1);
            // FindNext passes over the gate, so it is taken here, after the offers.
            if (Info.ChapterTeleportGateInteractionInfo is { } gate)
                Do(gate.IdInfo.InteractionId);
        }

        // Do hands out just what an interaction costs in acorns, so the balance ends where it
        // began.
        Assert.Equal(acorns, Currencies.GetCurrencyAmount(Acorns));
        Leave();
        _game.PressWhenReady("CLAIM");
        _game.Run(4);
        var paid = CountCoins();
        Assert.Equal(coins + paid, PlayerData.Coin);

        _game.Restart();
        _game.ReenterExpedition();
        Leave();
        _game.Run(3);
        Assert.Equal((coins + paid, false), (PlayerData.Coin, _game.CanPress("CLAIM")));
    }

    /// <summary>All that the documents promise.</summary>
    private static int CountCoins()
    {
        // The sum comes from the documents themselves, so changed rewards need no new numbers
        // here.
        var documents = Directory.GetFiles(ContentFolder.File("backend/expedition"), "*.json").Append(ContentFolder.File("backend/calendar/expedition.json"));
        return documents.Sum(file => Count(JsonNode.Parse(File.ReadAllText(file))));

        // Goes down through the whole tree. An object whose subType is 4 counts with its amount
        // and isn't searched further, so one with subType 4 and amount 30 gives 30. An absent
        // subType reads as null and lets the search go on into the members.
        static int Count(JsonNode? node) => node switch
        {
            JsonObject reward when (int?)reward["subType"] == Coins => (int)reward["amount"]!,
            JsonObject members => members.Sum(member => Count(member.Value)),
            JsonArray items => items.Sum(Count),
            _ => 0,
        };
    }

    /// <summary>What can be done now, the main road last. Only acorns come from elsewhere.</summary>
    private string? FindNext()
    {
        // The gate is left out, because going through it would leave the chapter while other items
        // still lie open.
        var open = Info.NextAvailableInteractions.Keys.Where(Info.IsAvailableInteraction)
            .Where(id => Info.GetInteractionDataById(id)!.Type != InteractionTypes.TeleportGate).ToList();
        if (open.Count == 0)
            return null;
        // An interaction without a cost list is payable too: the call then gives null, and null !=
        // false is true. Acorns aren't checked, since Do supplies them.
        var payable = open.Where(id => Info.GetInteractionDataById(id)!.Cost?.TrueForAll(cost => cost.Name == Acorns || Currencies.GetCurrencyAmount(cost.Name!) >= cost.Amount) != false);
        // The greatest id in ordinal order wins, so one with r2 goes before one with r1 in the
        // same stage. With nothing payable MaxBy gives null, and the journey stops with the ids
        // that block it.
        return payable.MaxBy(id => id, StringComparer.Ordinal) ?? throw new InvalidOperationException($"Nobody can pay for {string.Join(" or ", open)}");
    }

    private void Do(string interaction)
    {
        if (_game.Get<INonLinearExpeditionInventoryManager>().GetInteractionEcCost(interaction) is > 0 and var cost)
            Currencies.AddDynamicCurrency(Acorns, (int)cost, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);
        var spawn = Info.GetInteractionInfo(interaction)!.SpawnId;
        Assert.False(Stage.Find<ExpeditionChapterHolder>()!.NonLinearSpawnHolders[spawn].IsHiddenByFog);
        _game.TapItem(spawn);
        _game.RunUntil(() => _game.CanPress("Go"), 5);
        _game.Run(0.5);
        _game.Press("Go");
        // Waits for the state to leave IDLE first; otherwise the loop below could be skipped
        // before the work had begun.
        _game.RunUntil(() => State != ExpeditionState.IDLE);
        while (State != ExpeditionState.IDLE)
        {
            _game.RunUntil(() => State == ExpeditionState.IDLE || Answers.Any(_game.CanPress));
            if (Answers.FirstOrDefault(_game.CanPress) is { } answer)
                _game.Press(answer);
            _game.Run(0.5);
        }

        // After a gate the next chapter is current and the old id is no longer found, so null
        // counts as done too.
        Assert.True(Info.IsPassedInteraction(interaction) || Info.GetInteractionDataById(interaction) == null, interaction);
        _game.Run(0.5);

        // The tree shows a new stage once the treasure is put away.
        if (Info.GetInteractionRewardsById(interaction)?.Rewards.Exists(reward => reward.Name?.StartsWith("tree_", StringComparison.Ordinal) == true) != true)
            return;
        _game.Run(2.5);
        while (_game.IsVisible(Tree))
        {
            if (TreeAnswers.FirstOrDefault(_game.CanPress) is { } answer)
                _game.Press(answer);
            _game.Run(0.5);
        }
    }

    private void Leave()
    {
        _game.PressWhenReady("Leave");
        _game.RunUntil(() => !_game.Get<IExpeditionService>().IsRunOpen);
    }
}
