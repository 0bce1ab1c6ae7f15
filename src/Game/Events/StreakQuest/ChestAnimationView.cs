using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Chests;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>A coloured chest that jumps from where it was won to its own place, opens and shows its gifts.</summary>
public sealed class ChestAnimationView : Element
{
    private const float ChestSize = 560;
    private const float StartScale = 0.25f;
    private const float ChestMoveDuration = 0.6f;
    private const int MostInRow = 3;
    private const float LowestRow = 460;

    private readonly Animator _moveAnimator = new();
    private readonly Slot _chestHolder = new("Chest holder");
    private readonly Slot _gifts = new("Gifts");
    private ChestAnimationController? _chest;

    public ChestAnimationView() : base("Chest animation") => Content = [new Rays { Size = new(1800) }, _chestHolder, _gifts, _moveAnimator];

    public string ChestMoveAnimationKey { get; set; } = "";

    public string ChestMoveDidNotStartedAnimationKey { get; set; } = "";

    /// <param name="chestType">1 red, 2 purple, 3 blue; any other is red.</param>
    public static string ArtOf(int chestType) => (ChestType)chestType switch
    {
        ChestType.Purple => "icons/chest-violet",
        ChestType.Blue => "icons/chest-blue",
        _ => "icons/chest-red",
    };

    /// <summary>Makes the two animations of a place from which a chest may come: standing there, and jumping from there.</summary>
    public void AddStart(string idleKey, string moveKey, Func<SceneObject> start)
    {
        _moveAnimator.Add(new Clip(idleKey, 0).Track("", Curve.Linear(), (_, _) => Place(0)));
        _moveAnimator.Add(new Clip(moveKey, ChestMoveDuration).Track("", Curve.EaseInOut(0, 0, ChestMoveDuration, 1), (_, way) => Place(way)));

        void Place(float way)
        {
            _chestHolder.Position = ToLocal(start().WorldPosition) * (1 - way) + Vector3.UnitY * (MathF.Sin(way * MathF.PI) * 260);
            _chestHolder.Scale = new(float.Lerp(StartScale, 1, way));
        }
    }

    public void Initialize(IReadOnlyList<GiftData> giftDataList, int chestType)
    {
        Tweens.Kill(this);
        _chestHolder.DestroyChildren();
        _chestHolder.Add(_chest = new(ChestSize, ArtOf(chestType), ArtOf(chestType) + "-open"));
        _moveAnimator.Play(ChestMoveDidNotStartedAnimationKey);
        _gifts.DestroyChildren();
        foreach (var (index, gift) in giftDataList.Index())
        {
            var (row, column) = Math.DivRem(index, MostInRow);
            var inRow = Math.Min(MostInRow, giftDataList.Count - row * MostInRow);
            var view = ClaimableObjectPrefabContainer.GetClaimableObjectPrefab(gift.giftType)();
            _gifts.Add(view);
            view.Initialize(gift, default, new((column - (inRow - 1) / 2f) * view.Size.X, LowestRow + row * view.Size.Y));
            view.Prepaire(default);
        }
    }

    public void StartTheChestOpeningSequence()
    {
        _moveAnimator.Play(ChestMoveAnimationKey);
        Tween.Call(ClaimableObjectController.OpeningSeconds, _chest!.PlayOpenAnimation).Unscaled().Of(this);
        foreach (var (index, gift) in _gifts.GetAllBelow<ClaimableObjectController>(inactive: true).Where(gift => !gift.IsDestroyed).Index())
            gift.ActivateWithAnimation(index * 0.1f);
    }
}
