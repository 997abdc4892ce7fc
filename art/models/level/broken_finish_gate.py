"""The finish gate, broken."""
from kit import *

burst("finish_gate", 20)
