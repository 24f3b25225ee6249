using System.Text;

namespace Zephyrine;

/// <summary>Small helpers for numbers, texts, files and scene objects.</summary>
public static class SpareCore
{
    /// <summary>Strictly between: neither bound belongs to the range.</summary>
    public static bool IsBetween<T>(this T value, T low, T high) where T : INumber<T> => low < value && value < high;

    public static bool GreaterThan<T>(this T a, T b, T tolerance) where T : INumber<T> => a > b && !a.AreEqual(b, tolerance);
    public static bool LessThan<T>(this T a, T b, T tolerance) where T : INumber<T> => a < b && !a.AreEqual(b, tolerance);

    extension(Component? component)
    {
        /// <summary>Switches the object that carries a component, when both are still there.</summary>
        public void SetActive(bool active)
        {
            if (component.IsAlive() && component.Object.IsAlive()) component.Object.Active = active;
        }
    }

    extension(float value)
    {
        public int MRoundToInt(float step) => (int)value.MRound(step);
    }

    extension(int value)
    {
        /// <summary>Brings a number into a range that closes to a ring; both ends belong to it.</summary>
        public int Wrap(int min, int max)
        {
            KorvexAssert.Code(min < max, "Invalid range for integer wrap", KorvexAssert.Type.Always);
            int range = max - min + 1;
            return range == 0 ? min : ((value - min) % range + range) % range + min;
        }
    }

    extension(KorvexCryptoHelper)
    {
        /// <summary>Writes the enciphered text to a file, and gives it back.</summary>
        public static string EncryptFile(string path, string message, string password, KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256)
        {
            string text = KorvexCryptoHelper.EncryptMessage(message, password, keySize);
            SafeFile.Write(path, text);
            return text;
        }

        public static string DecryptFile(string path, string password, KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256) => KorvexCryptoHelper.DecryptMessage(File.ReadAllText(path), password, keySize);
        public static string DecryptFile(TextAsset file, string password, KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256) => KorvexCryptoHelper.DecryptMessage(file.Text, password, keySize);
    }

    extension(SceneObject child)
    {
        /// <summary>Frees the child; it stays where it is in the world.</summary>
        public void Detach() => child.SetParent(null);
    }

    extension(SceneObject item)
    {
        public List<SceneObject> CreateListOfChildren() => [.. item.Children];

        /// <summary>The object's name behind those of its nearest parents, as "Root/Mid/Leaf".</summary>
        public string GetHierarchyPath(string delimiter = "/", int maxDepth = int.MaxValue)
        {
            var path = new StringBuilder(item.Name);
            for (var above = item.Parent; above is not null && maxDepth-- > 0; above = above.Parent) path.Insert(0, above.Name + delimiter);
            return path.ToString();
        }
    }

    extension(Vector3 a)
    {
        public bool IsApproximately(Vector3 b, float distance) => Vector3.Distance(a, b) <= distance;
    }
}
