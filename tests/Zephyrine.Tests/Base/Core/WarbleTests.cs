/*
 * Checks that scrambled bytes can be read back only with the same number and only if they are
 * complete and unchanged.
 */
namespace Zephyrine.Tests;

public class WarbleTests
{
    [Theory]
    [InlineData(0), InlineData(1), InlineData(300)]
    public void A_scrambled_text_that_was_changed_anywhere_cannot_be_read(int length)
    {
        byte[] plain = [.. Enumerable.Range(0, length).Select(i => (byte)(i * i))],
            scrambled = new Warble(5).BlabidyJibber(plain);
        Assert.Equal(plain, new Warble(5).BlopJabber(scrambled));
        Assert.Null(new Warble(6).BlopJabber(scrambled));
        Assert.Null(new Warble(5).BlopJabber(scrambled[..^1]));
        for (int i = 0; i < scrambled.Length; i++)
        {
            // Flips one bit, and the same operation below restores it, so each round tests a
            // single damaged byte.
            scrambled[i] ^= 4;
            Assert.Null(new Warble(5).BlopJabber(scrambled));
            scrambled[i] ^= 4;
        }
    }
}
