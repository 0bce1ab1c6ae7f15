/*
 * Covers two things around a chapter's stages: how costs, finds and stage rewards move through the
 * player's purses, and which faulty chapter answers the validator turns down. The constructor
 * starts one chapter of four interactions in a single line, and both tests use it. The first plays
 * it up to the last gate, while the second only fetches its state answer, spoils a copy in one way
 * at a time and collects the reasons that are logged.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>Stages, their gates and what they cost.</summary>
public sealed class StageTests : IDisposable
{
    private const string First = "c1_s1_r1_i2_d1", Second = "c1_s2_r1_i1_d1";

    private readonly TestGame _game = new();
    private readonly TestExpedition _expedition;

    /// <summary>
    /// The numbers carry the first test: First costs 3 coins and yields 1 key, the completion gate
    /// asks for 0 points, and Second costs 5 coins and 1 key. The 30 is what the first stage pays
    /// in the player's own coins, which are counted apart from the expedition's.
    /// </summary>
    public StageTests() => _expedition = new TestExpedition(_game, new Dictionary<string, string>
    {
        ["c1"] = TestChapters.Write(
            "c1", [30, 0],
            new("c1_s1_r1_i1_d1", "obstacle") { Next = [First] },
            new(First, "obstacle") { Costs = { [TestChapters.Coin] = 3 }, Finds = { [TestChapters.Key] = 1 }, Next = ["c1_s1_r1_i3_d1"] },
            new("c1_s1_r1_i3_d1", "completion_gate") { Points = 0, Next = [Second] },
            new(Second, "bonus_gate") { Costs = { [TestChapters.Coin] = 5, [TestChapters.Key] = 1 } }),
    }).Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_finished_stage_pays_once_and_the_next_one_asks_for_more_than_there_is()
    {
        var coins = PlayerData.Coin;
        _expedition.Give(TestChapters.Coin, 4);
        _expedition.Enter();
        Assert.Equal(First, _expedition.Tooltip);
        _expedition.Do();

        var purse = _game.Get<INonLinearExpeditionInventoryManager>();
        // Of 4 expedition coins 3 are spent, which leaves 1, and the key was found on the way. The
        // tooltip already stands at Second, so the gate of 0 points was passed without a further
        // Do.
        Assert.Equal((1, 1, coins + 30, Second), (_expedition.Has(TestChapters.Coin), _expedition.Has(TestChapters.Key), PlayerData.Coin, _expedition.Tooltip));
        Assert.DoesNotContain("ShowStageCompletePopup", _expedition.World.Calls);
        Assert.False(purse.IsEnoughCurrencyForAnyAvailableInteraction);

        // Of two currencies both must be there, or neither is taken.
        _expedition.Give(TestChapters.Coin, 3);
        // 1 + 3 = 4 coins are one short of the 5 needed, though the key is there. The line below
        // shows that the refused attempt took neither.
        Assert.Equal((false, false), (purse.IsEnoughKeysForBonusGate, purse.TryUseInteractionCost(Second)));
        Assert.Equal((4, 1), (_expedition.Has(TestChapters.Coin), _expedition.Has(TestChapters.Key)));
        var changes = 0;
        purse.ExpeditionCurrencyInventoryUpdated += () => changes++;
        _expedition.Give(TestChapters.Coin, 1);
        Assert.Equal((true, true), (purse.IsEnoughKeysForBonusGate, purse.TryUseInteractionCost(Second)));
        // Subscribed before the last coin is given, the counter covers that gift and the payment:
        // two notices in total, although the payment takes two currencies.
        Assert.Equal((0, 0, 2), (_expedition.Has(TestChapters.Coin), _expedition.Has(TestChapters.Key), changes));
    }

    [Fact]
    public void A_chapter_that_is_not_sound_is_refused_with_its_reason()
    {
        List<string> errors = [];
        var validator = new NonLinearExpeditionStateResponseDataValidator(new Recorder(errors));
        Assert.False(validator.IsValid(null));
        Refuse(answer => answer.FallbackCurrentInteractionId = "");
        Refuse(answer => answer.CurrentChapterInfo = null);
        Refuse(answer => answer.ChaptersInfo = null);
        Refuse(answer => answer.ChaptersInfo = []);
        // The one case here that logs two reasons, the duplicate itself and then the failed check
        // around it. That is why eight refused answers give nine messages.
        Refuse(answer => answer.CurrentChapterInfo!.Interactions!.Add(answer.CurrentChapterInfo.Interactions[0]));
        Refuse(answer => answer.FallbackCurrentInteractionId = "c1_s9_r1_i1_d1");
        Refuse(answer => answer.CurrentChapterInfo!.Stages = null);

        // The list is compared in order, so it must follow the calls above. The fourth entry shows
        // that an exception inside a condition is caught and reported as a failed validation
        // instead of reaching the caller.
        Assert.Equal(
            [
                "Response data is null after parsing",
                "FallbackCurrentInteractionId Bad current interaction id",
                "CurrentChapterInfo is null",
                "Exception: Object reference not set to an instance of an object. in condition with error: Bad current chapter UIOptions key",
                "Bad current chapter asset key",
                "Duplicated interactions - c1_s1_r1_i1_d1",
                "ValidateInteractionsInfo validation is not passed",
                "There is not interaction for the current interaction c1",
                "StagesInfo is empty",
            ],
            errors.Select(error => error.Replace("Failed NonLinearExpeditionStateResponseDataValidator validation: ", "")));

        void Refuse(Action<NonLinearExpeditionStateResponseData> spoil)
        {
            // Each case fetches its own answer, and writing it to JSON and reading it back gives a
            // separate object, so spoiling it leaves the fetched one and the other cases alone.
            var answer = _game.Finish(_expedition.Event.SendStateRequest<NonLinearExpeditionStateResponseData>(""))!;
            answer = Json.Read<NonLinearExpeditionStateResponseData>(Json.Write(answer))!;
            spoil(answer);
            // Runs the property's setter once more after the list may have been changed in place,
            // as by the Add above. When the chapter is null, the whole assignment is skipped,
            // right side included.
            answer.CurrentChapterInfo?.Interactions = answer.CurrentChapterInfo.Interactions;
            Assert.False(validator.IsValid(answer));
        }
    }

    private sealed class Recorder(List<string> errors) : IExpeditionLogger
    {
        public void LogError(string errorMessage, string callerFilePath, string callerMemberName) => errors.Add(errorMessage);
    }
}
