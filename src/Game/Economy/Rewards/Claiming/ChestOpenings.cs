/*
 * Builds the animated chest and pack openings and registers the chests as templates. Build lays
 * out the scene and prepares one scenario for each number of rewards; ChestClaimRewardsPopup fills
 * the tray and then executes the one that fits. Only then does Open run, so it finds the tray's
 * places already made. Find maps a reward id to its template, and the claim button closes the
 * pop-up through ClaimAndClose.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>The openings that ship with the game: each is a template in <see cref="Folder"/>, named like its reward.</summary>
public static class ChestOpenings
{
    public const string Folder = "Rewards/Openings/";
    public const string Fallback = "Rewards/Prefabs/Fallback/Fallback_Chest_Opening";

    private const int MostRewards = 9;
    private const float OpenTime = 0.75f;
    /// <summary>
    /// The time over which the rewards appear, however many there are. Five come 0.1 seconds apart;
    /// up to three keep a gap of about 0.17, so that a few are not spread too thin.
    /// </summary>
    private const float RevealSeconds = 0.5f;
    private const float Size = 520;

    // A torn pack makes room for its cards.
    private const float TornScale = 0.52f;
    /// <summary>
    /// Lies 210 below the stand's first offset of -330; at TornScale the 520 wide pack shrinks to
    /// about 270.
    /// </summary>
    private static readonly Vector2 TornPlace = new(0, -540);

    /// <summary>
    /// Null when no template bears the id. "chest_green" leads to "Rewards/Openings/chest_green",
    /// so a new opening needs a template named exactly like its reward.
    /// </summary>
    public static IAsset? Find(string rewardId) => Templates.Has(Folder + rewardId) ? new ResourceAsset(Folder + rewardId) : null;

    /// <summary>The thing shakes and opens, and its rewards pop up above it.</summary>
    /// <param name="isPack">What comes out of it is larger than itself.</param>
    public static SceneObject Build(string closedArt, string openArt, bool isPack = false)
    {
        var chest = new ChestAnimationController(Size, closedArt, openArt);
        var stand = new Slot("Stand") { Offset = new(0, -330), Content = [chest] };
        var rays = new Rays { Size = new(3200), Offset = stand.Offset, Alpha = 0 };
        var blast = ChestParticles.Blast();
        blast.Offset = stand.Offset;
        var tray = new RewardTray(isOnCard: false) { Offset = new(0, isPack ? 150 : 290), Scale = new(1.15f), CardRoom = isPack ? new(900, 985) : null };

        // A chest that holds only held chests counts no rewards.
        var scenarios = Enumerable.Range(0, MostRewards + 1).Select(count => new Scenario { _ => Open(RevealSeconds / Math.Max(count, 3)) }).ToList();
        var claim = new BigButton(Text.Of("CLAIM")) { Name = "CLAIM", Offset = new(0, -800) };
        // With 0 the scenario's index equals the number of rewards, 0 to 9, and greater numbers
        // use the last. The default of 1 would give an empty count the index -1, and nothing would
        // play.
        var view = new ChestClaimRewardsPopup(tray, scenarios) { MinRewardsInChest = 0 };
        claim.Clicked += view.ClaimAndClose;
        var heading = new Headline(Text.Of("REWARD"), textSize: 108) { Size = new(720, 180), Offset = new(0, 880) };
        return new Slot("ChestOpening")
        {
            Inset = default,
            Content = [new Dim { Color = Palette.Dim.WithAlpha(0.9f) }, rays, heading, stand, blast, tray, claim, view, .. scenarios.Select(each => (SceneItem)each)],
        };

        Tween Open(float secondsApart)
        {
            chest.PopIn();
            var opening = new Sequence()
                .InsertCallback(0.25f, chest.Shake)
                .InsertCallback(OpenTime, chest.PlayOpenAnimation)
                .InsertCallback(OpenTime, () => blast.Source.Play())
                .Insert(OpenTime, rays.FadeTo(1, 0.3f));
            if (isPack)
                opening.Insert(OpenTime, stand.SlideTo(TornPlace, 0.35f).Ease(Ease.OutQuad)).Insert(OpenTime, stand.ScaleTo(TornScale, 0.35f).Ease(Ease.OutQuad));
            foreach (var (i, place) in tray.Places.Index())
            {
                // Hidden at once, since the rewards are already in the tray while the chest is
                // still closed.
                place.Alpha = 0;
                // The cap matters beyond nine rewards: with twelve, the gap is about 0.056
                // seconds, and the last two would come after 1.25 seconds without it.
                opening.InsertCallback(OpenTime + MathF.Min(i * secondsApart, RevealSeconds), () => place.PopIn());
            }

            // Turns without end, so it stays out of the returned sequence, which could otherwise
            // never finish.
            rays.TurnBy(new(0, 0, 360), 60).Ease(Ease.Linear).Loops(-1).Unscaled();
            return opening.Unscaled().Of(tray);
        }
    }

    /// <summary>
    /// Registered outside Folder, so Find does not lead here.
    /// </summary>
    [Template(Fallback)]
    private static SceneObject AnyChest() => Build("icons/chest", "icons/chest-wood-open");

    [Template(Folder + "chest_green")]
    private static SceneObject GreenChest() => Build("icons/chest-green", "icons/chest-green-open");

    [Template(Folder + "chest_blue")]
    private static SceneObject BlueChest() => Build("icons/chest-blue", "icons/chest-blue-open");

    [Template(Folder + "chest_red")]
    private static SceneObject RedChest() => Build("icons/chest-red", "icons/chest-red-open");

    [Template(Folder + "chest_violet")]
    private static SceneObject VioletChest() => Build("icons/chest-violet", "icons/chest-violet-open");
}
