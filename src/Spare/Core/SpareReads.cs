namespace Zephyrine;

/// <summary>Reads that also tell whether there was something to read, and values whose type only the caller's data knows.</summary>
public static class SpareReads
{
    extension(DictionaryHelper)
    {
        public static bool ReadBool(Dict dict, string key, out bool found, bool fallback = false) =>
            Tell(dict, key, out found, DictionaryHelper.ReadBool(dict, key, fallback));

        public static int ReadInt(Dict dict, string key, out bool found, int fallback = 0) =>
            Tell(dict, key, out found, DictionaryHelper.ReadInt(dict, key, fallback));

        public static uint ReadUInt(Dict dict, string key, out bool found, uint fallback = 0) =>
            Tell(dict, key, out found, DictionaryHelper.ReadUInt(dict, key, fallback));

        public static long ReadInt64(Dict dict, string key, out bool found, long fallback = 0) =>
            Tell(dict, key, out found, DictionaryHelper.ReadInt64(dict, key, fallback));

        public static float ReadFloat(Dict dict, string key, out bool found, float fallback = 0) =>
            Tell(dict, key, out found, DictionaryHelper.ReadFloat(dict, key, fallback));

        public static double ReadDouble(Dict dict, string key, out bool found, double fallback = 0) =>
            Tell(dict, key, out found, DictionaryHelper.ReadDouble(dict, key, fallback));

        public static string? ReadString(Dict dict, string key, out bool found, string? fallback = null) =>
            Tell(dict, key, out found, DictionaryHelper.ReadString(dict, key, fallback));

        public static T ReadEnum<T>(Dict dict, string key, out bool found, T fallback = default)
            where T : struct, Enum => Tell(dict, key, out found, DictionaryHelper.ReadEnum(dict, key, fallback));

        /// <summary>Stores the name of a member of any enumeration; other values are left out.</summary>
        public static void AddGenericEnum(Dict dict, string key, object? value)
        {
            if (value is Enum)
                dict.TryAdd(key, value.ToString());
        }

        /// <summary>The member of an enumeration, or null when nothing or none of its members is stored.</summary>
        public static object? ReadGenericEnum(Type type, Dict dict, string key) => Stored.Member(type, dict.GetValueOrDefault(key));

        public static object? ReadGenericEnum(Type type, Dict dict, string key, out bool found) =>
            Tell(dict, key, out found, DictionaryHelper.ReadGenericEnum(type, dict, key));

        /// <summary>Stores dates that are all of one kind, when there are any.</summary>
        public static void WriteDateTimeWithKindList(string key, List<DateTime>? dates, Dict dict, DateTimeKind kind) =>
            DictionaryHelper.AddStringList(dict, key, dates?.ConvertAll(date => Epoch.Kinded(date, kind)));

        /// <summary>Appends a list of new elements for every list in the stored one.</summary>
        public static bool ReadCustomListList<T>(Dict dict, string key, List<List<T>> lists)
            where T : IParsableJSONListElement, new()
        {
            if (Stored.List(dict.GetValueOrDefault(key)) is not { } stored)
                return false;
            foreach (object? item in stored)
            {
                List<T> list = [];
                JSONTools.ObjectListToFromDictList(item, list);
                lists.Add(list);
            }
            return true;
        }
    }

    static T Tell<T>(Dict dict, string key, out bool found, T value)
    {
        found = dict.ContainsKey(key);
        return value;
    }
}
