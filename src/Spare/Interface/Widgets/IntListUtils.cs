using System.Text;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Sorts and writes short lists of numbers. Main thread only.</summary>
public static class IntListUtils
{
    private static readonly StringBuilder Builder = new();

    public static void InsertionSortAscending(List<int> list) => Sort(list, static (earlier, later) => earlier > later);

    public static void InsertionSortDescending(List<int> list) => Sort(list, static (earlier, later) => earlier < later);

    /// <summary>The numbers in their order: 3:1:2.</summary>
    public static string GetStringValueOfIntList(List<int> list) => Builder.Clear().AppendJoin(':', list).ToString();

    private static void Sort(List<int> list, Func<int, int, bool> isWrong)
    {
        for (var i = 1; i < list.Count; i++)
        {
            for (var place = i; place > 0 && isWrong(list[place - 1], list[place]); place--)
                (list[place - 1], list[place]) = (list[place], list[place - 1]);
        }
    }
}
