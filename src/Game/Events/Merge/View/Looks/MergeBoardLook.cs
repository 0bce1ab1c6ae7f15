using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Looks;

/// <summary>The template of a merge board: a framed tray of cells, or a window onto a taller one.</summary>
public static class MergeBoardLook
{
    private const float Cell = MergeItemLook.Cell;

    private static readonly Mould Tray = new(Color.Hex("#8272C4"), Color.Hex("#6C59B5"))
    {
        Radius = 58, Lip = 20, LipColor = Palette.Plum, Light = 7, LightColor = Color.Hex("#A996EC"), Drop = 14, Blur = 16, DropColor = Palette.Shade,
    };

    private static readonly Color Light = Color.Hex("#FFF2D6");
    private static readonly Color Dark = Color.Hex("#F4DDB4");

    /// <param name="createCover">Makes what a game lays over each cell, on an element of its own.</param>
    /// <param name="boardComponents">What a game lays over the whole board.</param>
    public static MergeGameBoardView Create(int rows, int columns, Func<ComponentView>? createCover = null, params IReadOnlyList<ComponentView> boardComponents)
    {
        var visibleRows = Math.Min(rows, BoardWindow.VisibleRows);
        var grid = new Grid(new(Cell), name: "Cells") { Dock = Side.Top, Columns = columns, Size = new Vector2(columns, rows) * Cell };
        List<RowOfCells> cells = [];
        for (var row = 0; row < rows; row++)
        {
            var first = row;
            cells.Add(new([.. Enumerable.Range(0, columns).Select(column => Add(grid, first + column, createCover))]));
        }

        Element window = rows > visibleRows ? new ClipArea("Window") { Inset = default } : new Slot("Window") { Inset = default };
        window.Add(grid);

        var board = new Slot("Board") { Size = new Vector2(columns, visibleRows) * Cell };
        var frame = CreateSelector();
        board.Content =
        [
            new Plate(Tray, "Tray") { Inset = new(-30, -30, -30, -50) }, new Plate(new(Palette.Deep) { Radius = 18 }, "Hollow") { Inset = new(-7) },
            window, frame.Owner, .. boardComponents.Select(component => component.Owner),
        ];
        var sounds = new SfxComponentView
        {
            MergeSfxScenario = board.Sounds(SoundFxType.Merge),
            RemoveSfxScenario = board.Sounds(SoundFxType.BoxRemoval),
            ResourceCollectionSfxScenario = board.Sounds(SoundFxType.CoinArrived),
            SpawnersSpawnSfxScenario = board.Sounds(SoundFxType.SpringActivation),
        };
        board.Add(sounds);
        return board.With(new MergeGameBoardView(frame, cells)
        {
            LightCellPrefab = () => CreateCell(Light, createCover), DarkCellPrefab = () => CreateCell(Dark, createCover), SfxComponent = sounds,
            BoardComponents = boardComponents,
        });
    }

    /// <summary>How things move on a board that is played at an easy pace.</summary>
    public static MergeGameVisualsConfig Visuals()
    {
        var arc = new CurveOffset { Enabled = true, MinPosition = new(0, 60), MaxPosition = new(60, 260), Distance = 1400 };
        var flight = new GenericAtoBConfig
        {
            MoveAnimationData = new() { Duration = 0.4f, Curve = Curve.EaseInOut() }, ScaleAnimationData = new() { Duration = 0.35f, Curve = Curve.EaseInOut() },
            MovementCurveOffset = arc,
        };
        return new()
        {
            OrdersVisualsConfig = new()
            {
                OrderViewPrefab = MergeOrderLook.Create, AToBPrefab = MergeItemLook.CreateOrderFlight,
                ItemToOrderAToBConfig = flight, OrderToButtonAToBConfig = flight,
            },
            ProducerVisualsConfig = new()
            {
                AToBPrefab = MergeItemLook.CreateFlight, AToBConfig = flight, UpgradeItemAToBConfig = flight, SecondaryProducerFeedAToBConfig = flight,
                StartScale = new(0.4f), DelayBetweenProducedItems = 0.08f,
            },
            SpawnerVisualsConfig = new() { AToBPrefab = MergeItemLook.CreateFlight, AToBConfig = flight, StartScale = new(0.3f), DelaySpawningItems = 0.12f },
            MoveVisualsConfig = new() { AnimationCurve = Curve.Smooth((0, 0), (0.35f, 0.8f), (0.7f, 1.03f), (1, 1)), Duration = 0.25f },
            HintVisualsConfig = new()
            {
                Amplitude = 26, ScaleMax = 1.12f,
                MoveAnimationData = new() { Duration = 1.1f, Curve = Beckoning },
                ScaleAnimationData = new() { Duration = 1.1f, Curve = Beckoning },
            },
            SortingOrderVisualsConfig = new()
            {
                SortingOrderForAnimationItemConfig = new() { SortingLayer = new(SortingLayers.Screens), SortingOrder = 100 },
                SortingOrderForAnimationCellConfig = new() { SortingLayer = new(SortingLayers.Screens), SortingOrder = 90 },
                SortingOrderForQueueEntryItemConfig = new() { SortingLayer = new(SortingLayers.Screens), SortingOrder = 110 },
            },
            FallbackSortingLayerFTUE = new(SortingLayers.Screens),
            MoveVisualsSortingLayerFTUE = new(SortingLayers.Tutorial),
            BoardScrollVisualsConfig = new() { FullScrollCurve = Curve.EaseInOut(), ScrollEndCurve = Curve.Smooth((0, 0), (0.4f, 0.09f), (1, 0)) },
        };
    }

    private static Curve Beckoning => Curve.Smooth((0, 0), (0.25f, 1), (0.5f, 0), (1, 0));

    private static MergeGameCellView Add(Grid grid, int place, Func<ComponentView>? createCover)
    {
        var cell = CreateCell(place % 2 == 0 ? Light : Dark, createCover);
        grid.Add(cell.Owner);
        return cell;
    }

    private static MergeGameCellView CreateCell(Color color, Func<ComponentView>? createCover)
    {
        var ground = new Picture(name: "Ground") { Inset = default, Color = color };
        var holder = new Slot("Item") { Inset = default, CatchesTaps = false };
        var crate = new Picture(name: "Crate") { Inset = new(2), KeepShape = true, Active = false };
        var cell = new Slot("Cell") { Size = new(Cell), Content = [ground, holder, crate] };

        Scenario Show(string? art) => cell.Plays(_ => Cover(holder, crate, art));
        var (open, crated, locked) = (Show(null), Show("merge/crate"), Show("merge/crate-locked"));
        var burst = cell.Plays(_ => Burst(holder, crate));
        burst.Add(_ => Cover(holder, crate, null));
        ComponentView[] views =
        [
            new InputComponentView(),
            new SortingOrderComponentView(),
            new LockComponentView
            {
                Scenarios = [new(CellType.Free, open), new(CellType.Locked, open), new(CellType.Box, crated), new(CellType.LockedBox, locked)],
            },
            new UnlockComponentView
            {
                Scenarios =
                [
                    new(CellTypeTransition.BoxToFree, burst), new(CellTypeTransition.LockedBoxToLockedItem, burst), new(CellTypeTransition.RowBoxToFree, burst),
                ],
            },
        ];
        foreach (var view in views)
            cell.Add(view);
        if (createCover?.Invoke() is { } cover)
        {
            cell.Add(cover.Owner);
            views = [.. views, cover];
        }

        return cell.With(new MergeGameCellView(views) { ItemHolder = holder, ItemNotificationController = CreateNotice(cell) });
    }

    /// <summary>Below a crate nothing is seen of the item.</summary>
    private static void Cover(Slot holder, Picture crate, string? art)
    {
        Tweens.Kill(crate);
        (crate.Art, crate.Active, crate.Scale, crate.Alpha) = (art, art != null, Vector3.One, 1);
        holder.Alpha = art == null ? 1 : 0;
    }

    private static Tween Burst(Slot holder, Picture crate)
    {
        holder.Alpha = 1;
        crate.FadeTo(0, 0.28f);
        return crate.ScaleTo(1.35f, 0.3f).Ease(Ease.OutCubic);
    }

    private static ItemNotificationController CreateNotice(Slot cell)
    {
        var text = RisingWords();
        cell.Add(text);
        var rise = cell.Plays(_ => Rise(text));
        rise.Add(_ => text.Active = false);
        return cell.With(new ItemNotificationController(text)
        {
            NotificationsList =
            [
                new(InfoScenarioType.Warning, rise, "merge_notice_locked", "Merge an equal item into it"),
                new(InfoScenarioType.BoardFull, rise, "merge_notice_board_full", "The board is full"),
                new(InfoScenarioType.SecondaryProducerFeedBlocked, rise, "merge_notice_feed_blocked", "It still has something for you"),
            ],
        });
    }

    /// <summary>The words for <see cref="Rise"/> on a board. They reach over the neighbours, so they have a place of their own in the order.</summary>
    internal static LocalizedText RisingWords(Text words = default) => new(words, "Notice")
    {
        Size = new(420, 100), Style = Lettering.Edged(40) with { Wrap = true }, Active = false, Tappable = false,
        Content = [new Canvas { OverrideSorting = true, IsPiece = true, CatchesTaps = false }],
    };

    /// <summary>A few words rise from what they are about, and are gone.</summary>
    internal static Tween Rise(LocalizedText text)
    {
        Tweens.Kill(text);
        // Above the outer columns it would hang over the edge of the display.
        var (cell, reach) = (text.Parent!, (Display.Width - text.Size.X) / 2);
        var aside = (Math.Clamp(cell.WorldPosition.X, -reach, reach) - cell.WorldPosition.X) / cell.WorldScale.X;
        (text.Active, text.Alpha, text.Offset) = (true, 1, new(aside, 40));
        text.FadeTo(0, 0.4f).Delay(0.9f);
        return text.SlideTo(new(aside, 130), 1.3f).Ease(Ease.OutCubic);
    }

    private static BoardSelectorView CreateSelector()
    {
        var frame = new Picture("merge/selection", "Selection") { Size = new(Cell), Active = false };
        Tween Appear()
        {
            frame.Scale = new(1.25f);
            return frame.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
        }

        // Chains and boxes fill their cell, so there it lies in front.
        var onLock = frame.Plays(_ => frame.SiblingIndex = int.MaxValue);
        onLock.Add(_ => Appear());
        return frame.With(new BoardSelectorView
        {
            RenderBehindItems = true, SelectLockedScenario = onLock, SelectUnlockedScenario = frame.Plays(_ => Appear()),
            DisableScenario = frame.Plays(_ => frame.Active = false),
        });
    }

    private static Scenario Sounds(this SceneObject owner, SoundFxType sound) => owner.With(new Scenario { new PlaySoundCommand { SoundFxType = sound } });
}
